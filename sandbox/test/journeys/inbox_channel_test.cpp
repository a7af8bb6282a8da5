/*
 * Tests the inbox while its own push channel or the main one breaks off, is refused or returns
 * late. The fixture ends the connections on the scripted server, and the tests then tap in the
 * inbox and compare coins and shown items. The two channels matter in different ways: a click is
 * confirmed over the inbox's channel, while a dropped main channel makes the client fetch the list
 * again. Several tests therefore depend on the order and the distance in time of the drops.
 */
#include "client/gui/views/view_definitions.h"
#include "engine/testing/net/scripted_push_server.h"
#include "sandbox/test/journeys/journey.h"

namespace qs::sandbox {
namespace {

class InboxChannelJourney : public Journey {
 protected:
  void CloseChannel() {
    // Refusing comes first, or the client could open the channel again right after the drop.
    _stage.PushServer().SetOpening(PushScript::Opening::Refuse);
    DropChannel(true);
  }
  // Drops the inbox's push channel or the main one, which then open again. With the main one, the client fetches the
  // list of items.
  void DropChannel(bool isOfInbox) {
    for (const auto& each : _stage.PushServer().Clients()) {
      // With true this ends the connections whose address ends in "/inbox", with false all the
      // others.
      if (each->Url.ends_with("/inbox") == isOfInbox) each->End(Parting::Drop);
    }
  }
  // Opens the inbox and selects an item.
  void OpenItem(int index) {
    Tap("InboxButton");
    _stage.WaitForView(*views::ViewDefinitions::CrmInboxMenuView);
    // The view can be open before its items have arrived, and at() throws on an empty list.
    _stage.WaitUntil([&] { return !Items().empty(); });
    _stage.Tap(*Items().at(index));
    _stage.Wait(2);
  }
  const std::vector<std::shared_ptr<GameObject>>& Items() { return _stage.Find("CRMInboxView/List").Children(); }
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
  // 2,500,000 at the start and 40,000 from the item: the click has paid although the client
  // reported an error.
  WaitForWords("2,540,000");
  ExpectBackendsBalance();

  Tap("InboxButton");
  WaitForWords("Choose your gift");
  EXPECT_FALSE(_stage.Shows("Coins for you"));
  _stage.Wait(80);  // until the client has opened the channel again
  _stage.Tap(*_stage.Find("Options").Children().at(0));
  // The first option adds 100,000 to the 2,540,000 from before.
  WaitForWords("2,640,000", 10);
}

TEST_F(InboxChannelJourney, BelongsToTheGameAccount) {
  GetSignIn().Preset = SocialSignIn::Outcome::SignIn;
  StartToLobby();
  AnnounceFile("pushes/inbox_item.json");
  // Closed, not collected, so the item stays in the first account's inbox and would be seen if it
  // followed the player.
  Tap("CRMPopupView/Close");
  Tap("InboxButton");
  WaitForWords("A late gift");
  Tap("CRMInboxView/Close");

  Tap("ProfileButton");
  Tap("_googleConnectButton");
  Tap({"_otherAccountDetails", "_confirmButton"});
  _stage.WaitUntil([&] { return _stage.Restarts() == 1; }, 60);
  Tap("ClaimButton");  // of the bonus for connecting
  ReachLobby();
  Tap("InboxButton");
  WaitForWords("Coins for you");
  EXPECT_FALSE(_stage.Shows("A late gift"));
  Tap("CRMInboxView/Close");

  // Read after the change of account, so the 75,000 are measured against the second account's
  // balance.
  const std::int64_t coins = GetPlayer().Balance("coins");
  AnnounceFile("pushes/inbox_item.json");
  Tap("CRMPopupView/Collect");
  WaitForWords("10,475,000", 20);
  EXPECT_EQ(GetPlayer().Balance("coins"), coins + 75000);
}

TEST_F(InboxChannelJourney, OffersNothingInTheLobbyThatWasUsedInTheInbox) {
  StartToLobby();
  // The delay keeps the item out of the lobby long enough to use it in the inbox first. The wait
  // of 60 at the end goes past the delay of 30, when a forgotten offer would appear.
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

// The click waits for the inbox's channel, which returns after the main one. Meanwhile, the list gets a new item.
TEST_F(InboxChannelJourney, SellsTheTappedProductAlthoughTheListChangesMeanwhile) {
  GetStore().Preset = PlayStore::Outcome::Buy;
  StartToLobby();
  const std::int64_t coins = GetPlayer().Balance("coins");
  OpenItem(3);
  // The new item changes the list after the player has selected his, so an index kept from before
  // could point to another item.
  AnnounceFile("pushes/inbox_item.json");
  DropChannel(false);
  // The inbox's channel is dropped later than the main one, so that it also returns later.
  _stage.Wait(2.5f);
  DropChannel(true);
  Tap("VariableCrmTwoOffers/Second/Buy");
  WaitForWords("Thank you for your purchase!");
  // This is what the second offer of the selected item brings.
  EXPECT_EQ(GetPlayer().Balance("coins") - coins, 1'500'000);
}

// The new list lacks the used item.
TEST_F(InboxChannelJourney, StaysUsableIfTheListChangesWhileThePlayerOpensAnOrb) {
  StartToLobby();
  OpenItem(1);
  Tap("CRMInboxView/Collect");
  _stage.WaitUntil([&] { return CanTap("Choice/Open"); }, 60);
  DropChannel(false);
  _stage.Wait(10);
  Tap("Choice/Open");
  Tap("Collecting/Collect");
  _stage.Wait(15);
  // WhyNotTap gives an empty text if a tap would work, and otherwise the failure shows its reason.
  EXPECT_EQ(_stage.WhyNotTap(*Items().at(2)), "");
}

TEST_F(InboxChannelJourney, OffersAGiftOnceTheOverviewHasArrived) {
  bool isBroken = true;
  // Holds isBroken by reference, so the route works again as soon as the test changes the
  // variable.
  GetBackend().Intercept([&](const SentRequest& request, const auto& serve) {
    return isBroken && request.Path.ends_with("/inbox/overview") ? ScriptedAnswer{.Status = 400} : serve();
  });
  StartToLobby();
  EXPECT_FALSE(CanTap("InboxButton"));
  const std::int64_t coins = GetPlayer().Balance("coins");
  AnnounceFile("pushes/inbox_item.json");
  _stage.Wait(10);
  // The gift has been announced, but it must not be offered while the overview is missing.
  EXPECT_TRUE(IsInLobby());
  isBroken = false;
  // The long limit leaves the client time to ask for the overview again by itself.
  Tap("CRMPopupView/Collect", 300);
  _stage.WaitUntil([&] { return IsInLobby(); }, 60);
  EXPECT_EQ(GetPlayer().Balance("coins") - coins, 75'000);
}

}  // namespace
}  // namespace qs::sandbox
