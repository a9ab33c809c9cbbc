using System.Globalization;
using Mercavia.Engine;
using Mercavia.Services;

namespace Mercavia;

/// <summary>Deletes the player's account, after he has had time to think.</summary>
public interface IAccountRemovalProvider
{
    void StartDeleteProcedure();
}

/// <inheritdoc/>
public sealed class AccountRemovalProvider(IContext context) : Entity(context), IAccountRemovalProvider
{
    /// <summary>Stays alone in the preferences of a player whose account is gone.</summary>
    public const string AccountWasDeletedKey = "AccountWasDeleted";

    public void StartDeleteProcedure()
    {
        // Who played on without an answer, and tries again, gets that one.
        if (Orders.IsOpen(CloudScripts.DeleteAccount.Name))
        {
            Orders.Await();
            return;
        }
        UIRoot.ShowSpinner(SpinnerFlag.ConnectScreen);
        GameService.ExecuteCloudScript(CloudScripts.PrepareToDeleteAccount.OnSuccess(AskPlayer).OnFailure(Fail));
    }

    void AskPlayer(string timestamp)
    {
        if (timestamp.Length == 0)
        {
            Fail("Received empty timestamp from server");
            return;
        }
        UIRoot.HideSpinner(SpinnerFlag.ConnectScreen);
        LobbyUIManager
            .ShowWindow(LogicAtomWindowLobby.WndDeleteAccount)
            ?.OnAfterClosed(result =>
            {
                if (result == WindowResult.Yes)
                    Delete(timestamp);
            });
    }

    void Delete(string timestamp)
    {
        UIRoot.ShowSpinner(SpinnerFlag.ConnectScreen);
        // Until it's answered, others who ask for the player may hear that he's gone.
        SessionObserver.StopObserving();
        int proof = CheckValues.OfDeletion(UserInfo.MasterId, GameService.SessionKey ?? "", timestamp);
        var removal = CloudScripts.DeleteAccount.WithPayload(proof.ToString(CultureInfo.InvariantCulture));
        GameService.ExecuteCloudScript(
            removal
                .OnSuccess(Forget)
                .OnFailure(error =>
                {
                    // The answer got lost, and went with the account.
                    if (removal.Error?.Code == BackendErrorCode.SignedOut)
                    {
                        Forget();
                        return;
                    }
                    SessionObserver.StartObserving();
                    Fail(error);
                })
        );
    }

    void Forget()
    {
        UIRoot.HideSpinner(SpinnerFlag.ConnectScreen);
        DataSaver.DeleteAll();
        DataSaver.SetInt(AccountWasDeletedKey, 1);
        DataSaver.Save();
        LobbyUIManager.Tell(
            new DialogData(Emoji.Sailboat, Locales.GameUI.DeleteAccountCompleteTxtHeader)
                .WithDescription(Locales.GameUI.DeleteAccountCompleteTxtDescription)
                .WithButton(Locales.GameUI.GuiBtnOk, ButtonCommands.ApplicationQuit)
        );
    }

    void Fail(string error)
    {
        Log.Error("Failed to prepare for account deletion:\n" + error);
        UIRoot.HideSpinner(SpinnerFlag.ConnectScreen);
        LobbyUIManager.SomethingWentWrong();
    }
}
