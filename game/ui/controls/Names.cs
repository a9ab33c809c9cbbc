// Controls of the kit, under the names that windows know them by.
global using DiscountView = Mercavia.Engine.Sticker;
global using ITabsContainer = Mercavia.Engine.Tabs;
global using LabelButton = Mercavia.Engine.TileButton;
global using LootboxConsumePrice = Mercavia.Engine.PricePill;
global using MultiplierView = Mercavia.Engine.Sticker;
global using OfferPriceOnlyView = Mercavia.OfferPriceView;
global using OfferPriceWithDiscountView = Mercavia.OfferPriceView;
global using ProgressBar = Mercavia.Engine.Progress;
global using SliderWithTextTMPro = Mercavia.SliderWithText;
global using UITabsContainer = Mercavia.Engine.Tabs;
global using WindowHeader = Mercavia.Engine.PaperWindow;
