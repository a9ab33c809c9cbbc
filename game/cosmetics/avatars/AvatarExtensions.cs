using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>Puts avatars into windows and panels.</summary>
public static class AvatarExtensions
{
    /// <summary>Shows a player of a match, for as long as the widget stands.</summary>
    public static void ShowPlayer(this Entity services, Avatar widget, Player player)
    {
        var seat = player.NetPlayer.RoomInfo;
        services.ShowAvatar(
            AvatarBehaviours.Gameplay,
            new AvatarOrPortraitConfig(seat?.GameServiceId ?? "", seat?.AvatarUrl, player.IconId, player.Color, widget.Object)
        );
    }

    /// <summary>The same for a seat before the match. In lobbies it also tells who is ready.</summary>
    public static void ShowPlayer(
        this Entity services,
        Avatar widget,
        RoomPlayerInfo seat,
        PlayerColor color,
        AvatarBehaviours behaviour = AvatarBehaviours.LobbyAvatar
    ) =>
        services.ShowAvatar(
            behaviour,
            new AvatarOrPortraitConfig(seat.GameServiceId ?? "", seat.AvatarUrl, seat.IconId ?? "", color, widget.Object, seat.IsReady)
        );

    /// <summary>The same for a line of the result, after the match.</summary>
    public static void ShowPlayer(this Entity services, Avatar widget, Winner line) =>
        services.ShowAvatar(
            AvatarBehaviours.Gameplay,
            new AvatarOrPortraitConfig(line.PlayfabId ?? "", line.AvatarUrl, line.CharacterId ?? "", line.PlayerColor, widget.Object)
        );

    /// <summary>The picture that the player has chosen for himself. Without one he has the face of his pawn, wherever that stands.</summary>
    public static string? GetChosenAvatar(this Entity services)
    {
        string? chosen = null;
        services.AvatarDisplayOptionsProvider.Request(option =>
            chosen = option == AvatarDisplayOption.Standard ? services.UserInfo.AvatarName : null
        );
        return chosen;
    }

    /// <summary>
    /// Shows somebody outside of matches, where he has no pawn that could stand in for his picture. Without one of his own he gets the one that
    /// goes with his number.
    /// </summary>
    /// <param name="behaviour">Another one of those that hide a picture without a pawn in its place, <see cref="AvatarBehaviours.DynamicAvatar"/> in lists.</param>
    public static void ShowPerson(
        this Entity services,
        Avatar widget,
        string id,
        string? url,
        AvatarBehaviours behaviour = AvatarBehaviours.OtherPlayer
    )
    {
        var character = services.FindCharacter(id, url);
        (widget.Glaze, widget.IsBot) = (character.DefaultColor.Glaze(), Residents.Find(id) != null);
        services.ShowAvatar(
            id == services.UserInfo.MasterId ? AvatarBehaviours.Gameplay : behaviour,
            new AvatarOrPortraitConfig(
                id,
                string.IsNullOrEmpty(url) ? character.PortraitUrl : url,
                character.ItemId,
                character.DefaultColor,
                widget.Object
            )
        );
    }

    /// <summary>The character whose face somebody has chosen, else the player's own pawn, or the one that goes with another's number.</summary>
    public static CharacterDefinition FindCharacter(this Entity services, string id, string? url)
    {
        var characters = services.CharacterSet;
        CharacterDefinition? Find(string? face) => characters.Definitions.FirstOrDefault(character => character.PortraitUrl == face);
        return Find(url)
            ?? (
                id == services.UserInfo.MasterId
                    ? characters.GetDefinitionOrDefault(services.CharacterIconIdProvider.GetCurrentIconId())
                    : Find(new PrecreatedPlayerInfoProvider(id, characters).GetPlayerAvatar())
            )
            ?? characters.GetDefinitionOrDefault("");
    }

    /// <summary>Shows an avatar and lets go of it with its widget, or as soon as the widget shows somebody else.</summary>
    public static void ShowAvatar(this Entity services, AvatarBehaviours behaviour, IAvatarConfig config)
    {
        var avatar = services.AvatarProviderFactory.Create(behaviour, config);
        if (avatar is IDynamicAvatarController row && config.AvatarHolder is { } holder)
            row.AssignAvatarHolder(UIAvatar.In(holder));
        if (avatar?.UIAvatar is not { } widget)
            return;
        widget.Controller = avatar;
        if (avatar is not IDynamicAvatarController)
            avatar.Refresh();
    }

    /// <summary>The player's picture if it is there and wanted, else his character: for what shows it only for a moment.</summary>
    public static Sprite? GetFace(this Entity services, Player player)
    {
        string? url = player.NetPlayer.RoomInfo?.AvatarUrl;
        return
            !services.Variables.DoHideAvatars
            && !string.IsNullOrEmpty(url)
            && services.PlayerAvatarsManager.TryGetTextureFromCache(url, out var picture)
            ? picture
            : services.CharactersViewProvider.GetPortrait(player.IconId);
    }

    /// <summary>Gives the player what his platform tells of him, as far as he hasn't told it himself.</summary>
    public static void TakeProfile(this Entity services, INativeProfile profile)
    {
        if (string.IsNullOrWhiteSpace(services.BackendUser.Name) && !string.IsNullOrWhiteSpace(profile.Name))
            services.UserInfo.Name = profile.Name;
        if (string.IsNullOrEmpty(services.UserInfo.AvatarName) && !string.IsNullOrEmpty(profile.Avatar))
            services.UserInfo.AvatarName = profile.Avatar;
        services.AvatarDisplayOptionsProvider.Set(services.NativeAvatarProvider.Option);
    }

    /// <summary>The character that stands in for a picture, in the player's colour.</summary>
    public static string GetPortraitName(this IAvatarConfig config, IDefinitionsCollection<CharacterDefinition> characters)
    {
        var character = characters.GetDefinitionOrDefault(config.IconId);
        return character.GetPortraitName(config.Color ?? character.DefaultColor);
    }
}
