// Controls of the kit, under the names that windows know them by.
global using ITabsContainer = Mercavia.Engine.Tabs;
global using LabelButton = Mercavia.Engine.TileButton;
global using ProgressBar = Mercavia.Engine.Progress;
global using SliderWithTextTMPro = Mercavia.SliderWithText;
global using UITabsContainer = Mercavia.Engine.Tabs;
