#include "engine/testing/net/scripted_push_server.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

class InboxChannelJourney : public Journey {
 protected:
  void CloseChannel() {
    _stage.PushServer().SetOpening(PushScript::Opening::Refuse);
    for (const auto& each : _stage.PushServer().Clients()) {
      if (each->Url.ends_with("/inbox")) each->End(Parting::Drop);
    }
  }
};

// Nothing can confirm the click while the channel is closed.
TEST_F(InboxChannelJourney, ReportsAClickWithoutConfirmationAndShowsWhatItPaid) {
  StartToLobby();
  Tap("InboxButton");
  WaitForWords("Coins for you");
  CloseChannel();
  Tap("Collect");
  WaitForWords("This message could not be opened");
  _stage.PushServer().SetOpening(PushScript::Opening::Accept);
  Tap("Popup_Error/_button");
  WaitForWords("2,540,000");
  ExpectBackendsBalance();

  Tap("InboxButton");
  WaitForWords("Choose your gift");
  EXPECT_FALSE(_stage.Shows("Coins for you"));
  _stage.Wait(80);  // until the client has opened the channel again
  _stage.Tap(*_stage.Find("Options").Children().at(0));
  WaitForWords("2,640,000", 10);
}

TEST_F(InboxChannelJourney, BelongsToTheGameAccount) {
  GetSignIn().Preset = SocialSignIn::Outcome::SignIn;
  StartToLobby();
  AnnounceFile("pushes/inbox_item.json");
  Tap("CRMPopupView/Close");
  Tap("InboxButton");
  WaitForWords("A late gift");
  Tap("CRMInboxView/Close");

  Tap("ProfileButton");
  Tap("_googleConnectButton");
  Tap({"_otherAccountDetails", "_confirmButton"});
  _stage.WaitUntil([&] { return _stage.Restarts() == 1; }, 60);
  ReachLobby();
  Tap("InboxButton");
  WaitForWords("Coins for you");
  EXPECT_FALSE(_stage.Shows("A late gift"));
  Tap("CRMInboxView/Close");

  const std::int64_t coins = GetPlayer().Balance("coins");
  AnnounceFile("pushes/inbox_item.json");
  Tap("CRMPopupView/Collect");
  WaitForWords("8,475,000", 20);
  EXPECT_EQ(GetPlayer().Balance("coins"), coins + 75000);
}

TEST_F(InboxChannelJourney, OffersNothingInTheLobbyThatWasUsedInTheInbox) {
  StartToLobby();
  Announce(Merged(GetBackend().File("pushes/inbox_item.json"),
                  Json::Parse(R"({"data": {"show_item": {"data": {"delivery_delay": 30}}}})"))
               .Members());
  Tap("InboxButton");
  WaitForWords("A late gift");
  Tap("Collect");
  _stage.WaitUntil([&] { return !_stage.Shows("A late gift"); }, 60);
  Tap("CRMInboxView/Close");
  _stage.Wait(60);
  EXPECT_TRUE(IsInLobby());
}

}  // namespace
}  // namespace qs::sandbox
