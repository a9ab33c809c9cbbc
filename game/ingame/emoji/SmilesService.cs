using Mercavia.Engine;
using Mercavia.Services;
using R3;

namespace Mercavia;

/// <summary>
/// What this client's player can throw at others in a match: so many emoji, with a pause between them, until he buys another basket. Every
/// throw goes to the whole room, and is seen when it comes back.
/// </summary>
public sealed class SmilesService : Entity, IDisposable
{
    static readonly TimeSpan Pause = TimeSpan.FromSeconds(5);

    readonly ReactiveProperty<int> _remainingThrows;
    readonly ReactiveProperty<int> _basketPrice = new();
    readonly Subject<Unit> _basketPurchase = new();
    readonly PlayersHolder _players;
    readonly GameplayMessaging _messages;

    readonly SenderPause _pause = new(Pause / 2);
    PurchaseSmilesBasketCommand? _purchase;
    IDisposable? _question;
    DateTimeOffset _lastThrow = DateTimeOffset.MinValue;

    public SmilesService(IContext context, PlayersHolder players, GameplayMessaging messages)
        : base(context)
    {
        (_players, _messages) = (players, messages);
        _remainingThrows = new(Math.Max(0, Config.SmilesInitialAmount - (Variables.SavedRoomData?.Smile3DUseCount ?? 0)));
        // The first basket of a match costs nothing.
        _remainingThrows.Subscribe(_ => _basketPrice.Value = Variables.SavedRoomData is { PremiumBasketWasBeenUsed: false } ? 0 : 1);
    }

    public ReadOnlyReactiveProperty<int> RemainingThrows => _remainingThrows;

    /// <summary>In gold.</summary>
    public ReadOnlyReactiveProperty<int> BasketPrice => _basketPrice;

    /// <summary>Whether it's the owner of the account who plays here now.</summary>
    public Func<bool> MaySpend { get; init; } = static () => true;

    /// <summary>Begins to buy a basket.</summary>
    public Observable<Unit> ObserveBasketPurchase() => _basketPurchase;

    /// <summary>Tells every throw in the room, unless the player wants to see none.</summary>
    public IDisposable ObserveThrow(Action<ThrowSmileMessage> handler) =>
        _messages.Observe<ThrowSmileMessage>(MessageCode.Smile3D, (sender, thrown) =>
        {
            if (
                !Variables.DoMuteEmojis
                && _players.MaySpeakFor(sender, thrown.SenderId, BlockPlayersService?.MutedPlayers)
                && _pause.Allows(sender, _messages.Time)
            )
                handler(thrown);
        });

    /// <param name="by">Who sits here and throws; by itself the owner of the account.</param>
    public void Throw(Player? target, Player? by = null)
    {
        string? emoji = Context.Get<ISelectedItemsProvider>("SelectedSmile3DProvider")?.Selection.FirstOrDefault()
            ?? Smiles3DSet.Definitions.FirstOrDefault()?.ItemId;
        Throw(emoji, (by ?? _players.SelfPlayer)?.NetPlayer.RoomInfo?.Id, target?.NetPlayer.RoomInfo?.Id);
    }

    /// <summary>Without emoji left it gets a basket instead, and asks if that costs something. Who wants to see none throws none.</summary>
    public void Throw(string? smileId, string? senderId, string? targetId)
    {
        if (Variables.DoMuteEmojis)
        {
            LobbyUIManager.TellEmojiMuted();
            return;
        }
        if (_remainingThrows.Value == 0)
        {
            if (_basketPrice.Value == 0)
                PurchaseBasket();
            else if (MaySpend())
            {
                _question?.Dispose();
                _question = LobbyUIManager.AskToPay(
                    Emoji.WinkingFace,
                    Localization.GetRxLocale("emoji_txt_smiles"),
                    VirtualCurrency.Gold,
                    Formatter.FormatInt(_basketPrice.Value),
                    PurchaseBasket
                );
            }
            return;
        }
        var now = World.Time.GetUtcNow();
        if (now - _lastThrow < Pause || string.IsNullOrEmpty(smileId) || string.IsNullOrEmpty(senderId) || string.IsNullOrEmpty(targetId))
            return;
        var message = PhotonSerializer.Serialize(new ThrowSmileMessage(smileId, senderId, targetId));
        if (!_messages.SendEvent(MessageCode.Smile3D, message, EventReceivers.All))
            return;
        _lastThrow = now;
        _remainingThrows.Value--;
        if (Variables.SavedRoomData is { } room)
            Variables.SavedRoomData = room with { Smile3DUseCount = room.Smile3DUseCount + 1 };
    }

    public void PurchaseBasket()
    {
        // Two taps must not pay twice.
        if (_purchase != null || _basketPrice.Value > 0 && !MaySpend())
            return;
        _basketPurchase.OnNext(Unit.Default);
        _purchase = new PurchaseSmilesBasketCommand(Context).OnSuccess(RestoreRemainingThrows);
        _purchase.Done += (_, _) =>
        {
            _purchase = null;
            // Whoever couldn't pay can try again.
            _remainingThrows.OnNext(_remainingThrows.Value);
        };
        _purchase.Execute();
    }

    public void RestoreRemainingThrows() => _remainingThrows.Value = Config.SmilesInitialAmount;

    public void Dispose()
    {
        // The shop may answer when the match is over.
        _purchase?.Dispose();
        _question?.Dispose();
        _basketPurchase.Dispose();
        _remainingThrows.Dispose();
        _basketPrice.Dispose();
    }
}
