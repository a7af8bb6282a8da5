/*
 * Tests the inbox menu from opening to closing: which item is selected, which panels are visible,
 * and what happens when a refresh, a picture or a click fails. A test publishes items through the
 * fake inbox, presses the buttons of the real view and compares the visible panels with a short
 * text such as "list item-loading". Calls to the inbox and analytics events are checked in order.
 * Some tests change the list while a click or a reward is pending, since the selection and the
 * pending work must both survive that.
 */
#include "client/features/inbox/screens/test/inbox_screens_fixture.h"
#include "client/features/inbox/screens/ui/crm_inbox_menu_view.h"
#include "client/gui/views/view_layer_names.h"

namespace qs::inbox {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

const std::string kCoins = R"({"type": "coins", "target_id": 7})";

class InboxMenu : public InboxScreensFixture {
 protected:
  // Leaves the menu loaded. The items are published before the refresh completes, so the list is
  // already there when the menu stops waiting.
  void Open(std::vector<std::shared_ptr<ICrmInboxItem>> items) {
    _view = &_stage.OpenView<CrmInboxMenuView>(views::ViewDefinitions::CrmInboxMenuView);
    _stage.Step();  // sends the refresh
    _inbox->Publish(std::move(items));
    _inbox->Refreshed.TrySetResult();
  }
  // The pointers hold until the list is next rebuilt, so ask for the rows again after a Publish or
  // a removal.
  std::vector<CrmInboxMenuItemWidgetView*> Rows() {
    _stage.Step();  // the former ones are destroyed at the end of a frame
    return _view->ItemContainer->Owner().GetAllInChildren<CrmInboxMenuItemWidgetView>();
  }
  // The selected row is the one whose button cannot be pressed. Gives its title, such as "Item 2",
  // or "none" when the other rows are all that is left.
  std::string Selected() {
    for (const auto* each : Rows()) {
      if (!each->SelectButton->Interactable) return each->Title->GetText();
    }
    return "none";
  }
  // What the player sees of the panels.
  std::string Panels() const {
    std::string shown;
    const auto add = [&](const char* name, const GameObject& panel) {
      // The hierarchy counts: a panel that is active itself but lies under a hidden parent is left
      // out. Names appear in the order of the add calls below, whatever the order in which the
      // panels were shown.
      if (panel.IsActiveInHierarchy()) shown += std::string(shown.empty() ? "" : " ") + name;
    };
    add("loading", *_view->LoadingPanel);
    add("list", *_view->SideBar);
    add("empty", *_view->UpToDatePanel);
    add("failed", *_view->FailedToLoadPanel);
    add("item-loading", *_view->ContentView->CrmLoadingPanel);
    add("working", *_view->ContentView->GeneralLoadingPanel);
    add("expired", *_view->ContentView->ExpiredPanel);
    return shown;
  }
  // Time has to pass before the view is destroyed; from then on the handle converts to false.
  // Calling this therefore also moves pending timers on.
  bool IsOpen() {
    _stage.Wait(1);
    return static_cast<bool>(_view);
  }

  Handle<CrmInboxMenuView> _view;
};

TEST_F(InboxMenu, ShowsTheFirstUnseenItemAndKeepsTheSelection) {
  const auto first = Make<FakeInboxItem>(1);
  const auto second = Make<FakeInboxItem>(2);
  const auto third = Make<FakeInboxItem>(3);
  first->WasSeen = true;
  _pictures->AreThere = false;
  _view = &_stage.OpenView<CrmInboxMenuView>(views::ViewDefinitions::CrmInboxMenuView);
  EXPECT_EQ(Panels(), "loading");

  _inbox->Publish({first, second, third});
  // Item 1 has been seen, so the selection should skip it and land on item 2, whose picture is
  // still on its way.
  _inbox->Unseen.Set(2);
  _inbox->Refreshed.TrySetResult();
  EXPECT_EQ(Selected(), "Item 2");
  EXPECT_EQ(Panels(), "list item-loading");
  EXPECT_THAT(Logged(), ElementsAre("feature_view_opened crm_inbox_view", "crm_inbox_button_clicked "));
  // The shown event is logged once the picture is there: the check above, made while it was
  // loading, does not contain it.
  _pictures->ByUrl.at(second->Picture)->Arrive(Make<Texture>(2, 2));
  EXPECT_EQ(Panels(), "list");
  EXPECT_TRUE(_view->ContentView->PlainView->IsActive());
  EXPECT_THAT(Calls(), ElementsAre("refresh", "seen 2"));
  EXPECT_THAT(Logged(), ElementsAre("crm_inbox_crm_shown offer-2"));

  // Item 2 is still in the list and stays selected, although item 3 now stands first. In the next
  // list item 2 is gone, so the choice is made anew and falls on item 3.
  _inbox->Publish({third, second});
  EXPECT_EQ(Selected(), "Item 2");
  _inbox->Publish({third, first});
  EXPECT_EQ(Selected(), "Item 3");
  _inbox->Publish(std::vector<std::shared_ptr<ICrmInboxItem>>());
  EXPECT_EQ(Panels(), "empty");

  _stage.Tap(_view->CloseButton);
  EXPECT_FALSE(IsOpen());
  EXPECT_THAT(Logged(), ElementsAre("feature_view_closed crm_inbox_view"));
  EXPECT_THAT(_neighbours->Log, ElementsAre("QS_Crm_Inbox", "stop recording"));
}

TEST_F(InboxMenu, KeepsWhatThePlayerHasChosenWhenTheListChanges) {
  const std::string choice = R"({"type": "multiple", "target_to_award": "user_choice", "targets": [
      {"type": "coins", "target_id": 1}, {"type": "gems", "target_id": 2}]})";
  // A closed channel holds the click back, which leaves time to change the list between the press
  // and the request.
  _channel->IsOpen = false;
  Open({Make<FakeInboxItem>(1, choice)});
  Calls();
  const auto choose = [&] {
    const auto* options = _view->ContentView->Owner().GetInChildren<CrmInboxGeneralView>();
    options->Container->Owner().GetAllInChildren<Button>().at(1)->Click();
  };
  choose();
  // Item 1 returns as a new object and in second place. Both the selection and the pending click
  // must follow its id, and the click must still carry choice 1.
  _inbox->Publish({Make<FakeInboxItem>(2), Make<FakeInboxItem>(1, choice)});
  EXPECT_EQ(Selected(), "Item 1");
  EXPECT_EQ(Panels(), "list working") << "the click waits for the push channel";
  _channel->IsOpen = true;
  _stage.Wait(1);
  EXPECT_THAT(Calls(), ElementsAre("click 1 choice 1"));
  // Ends the first click, so that the same option can be pressed again for the second half of the
  // test.
  _inbox->Answer.TrySetCancelled();

  _channel->IsOpen = false;
  choose();
  // This time item 1 is missing from the new list. Its pending click is dropped, so opening the
  // channel sends nothing for it and item 2 is simply marked as seen.
  _inbox->Publish({Make<FakeInboxItem>(2)});
  EXPECT_EQ(Panels(), "list");
  _channel->IsOpen = true;
  _stage.Wait(1);
  EXPECT_THAT(Calls(), ElementsAre("seen 2")) << "the chosen item has left the inbox";
}

TEST_F(InboxMenu, SaysWhenAPictureFailsAndTriesAgain) {
  const auto first = Make<FakeInboxItem>(1);
  const auto second = Make<FakeInboxItem>(2);
  _pictures->AreThere = false;
  Open({first, second});
  Rows().at(1)->SelectButton->Click();
  // The failure belongs to an item that is no longer selected. It is reported, but the panels stay
  // as they are, since item 2 is still loading.
  _pictures->ByUrl.at(first->Picture)->Fail();
  EXPECT_EQ(Panels(), "list item-loading") << "another item is selected";
  _pictures->ByUrl.at(second->Picture)->Fail();
  EXPECT_EQ(Panels(), "list failed");
  EXPECT_THAT(Reported(), ElementsAre("ERROR_CRM_INBOX_LOAD_FAILED", "ERROR_CRM_INBOX_LOAD_FAILED"));
  Logged();

  _pictures->AreThere = true;
  // The fake hands out a new picture in place of the failed one, and it arrives at once because
  // AreThere is true again.
  _view->ReloadButton->Click();
  EXPECT_EQ(Panels(), "list");
  EXPECT_THAT(Logged(), ElementsAre("crm_inbox_crm_shown offer-2"));

  // An item without a picture URL cannot be loaded at all. It gives the same panel as a failed
  // download, but is logged as an invalid configuration under the item id, not the offer id.
  first->Picture = "";
  Rows().at(0)->SelectButton->Click();
  EXPECT_EQ(Panels(), "list failed");
  EXPECT_THAT(Logged(), ElementsAre("crm_invalid_configuration 1"));
  _view->ShopButton->Click();
  EXPECT_FALSE(IsOpen());
  EXPECT_THAT(_neighbours->Log, ElementsAre("QS_Crm_Inbox", "stop recording", "shop"));
}

// Without a list there is nothing to show, so a failed refresh closes the menu and leaves an error
// report behind.
TEST_F(InboxMenu, ClosesWithAnErrorWhenTheRefreshFails) {
  _view = &_stage.OpenView<CrmInboxMenuView>(views::ViewDefinitions::CrmInboxMenuView);
  _inbox->Refreshed.TrySetException(std::make_exception_ptr(Exception("offline")));
  EXPECT_FALSE(IsOpen());
  EXPECT_THAT(Reported(), ElementsAre("ERROR_CRM_INBOX_UPDATE_FAILED"));
}

TEST_F(InboxMenu, TellsThatAnItemHasExpired) {
  const auto expired = Make<FakeInboxItem>(1);
  const auto valid = Make<FakeInboxItem>(2, kCoins);
  expired->HasExpired = true;
  Open({expired, valid});
  EXPECT_EQ(Panels(), "list expired");
  Rows().at(1)->SelectButton->Click();
  EXPECT_EQ(Panels(), "list");

  // The item expires after it was shown, so the expiry has to be checked again at the click and
  // not just at the selection.
  valid->HasExpired = true;
  _view->ContentView->Owner().GetInChildren<CrmInboxRewardView>()->CollectButton->Click();
  EXPECT_EQ(Panels(), "list expired");
  Calls();
  // The former source is already completed, and a refresh that used it would end at once. A new
  // one keeps the refresh pending, so that the working panel can be seen.
  _inbox->Refreshed = {};
  _view->ContentView->ExpiredPanelOkButton->Click();
  EXPECT_EQ(Panels(), "list working");
  EXPECT_THAT(Calls(), ElementsAre("refresh"));
  _stage.ExpectError("offline");
  _inbox->Refreshed.TrySetException(std::make_exception_ptr(Exception("offline")));
  // After a failed refresh the expired panel comes back, which lets the player press OK again. The
  // second try succeeds and the panel goes away.
  EXPECT_EQ(Panels(), "list expired");
  _inbox->Refreshed = {};
  _view->ContentView->ExpiredPanelOkButton->Click();
  _inbox->Refreshed.TrySetResult();
  EXPECT_EQ(Panels(), "list");
}

TEST_F(InboxMenu, GivesTheRewardsOfAUsedItemAndRemovesIt) {
  const auto reward = Make<FakeInboxItem>(1, R"({"type": "multiple", "targets": [
      {"type": "coins", "target_id": 7}, {"type": "reward_pack", "target_id": 8}]})");
  const auto other = Make<FakeInboxItem>(2);
  reward->IsUsedUp = true;
  Open({reward, other});
  Calls();
  Button& collect = *_view->ContentView->Owner().GetInChildren<CrmInboxRewardView>()->CollectButton;
  collect.Click();
  EXPECT_THAT(Calls(), ElementsAre("click 1 choice 0"));
  // Set before the backend accepts, because the first reaction starts inside Accept and would
  // otherwise finish there.
  _reactions->Held.emplace();
  Accept(reward);
  collect.Click();
  EXPECT_THAT(Calls(), IsEmpty()) << "the item is used";
  EXPECT_THAT(_reactions->Log, ElementsAre("7")) << "one after the other";
  // Held is emptied before the result is set. Reaction 8 starts as soon as reaction 7 ends, finds
  // no source to wait on and completes at once.
  const auto coins = std::exchange(_reactions->Held, std::nullopt);
  coins->TrySetResult();
  EXPECT_THAT(_reactions->Log, ElementsAre("7", "8"));
  // The item is removed after its last reward, and the next one is then selected and marked as
  // seen.
  EXPECT_THAT(Calls(), ElementsAre("remove 1", "seen 2"));
  EXPECT_EQ(Selected(), "Item 2");
  EXPECT_TRUE(IsOpen()) << "the player stays to see the next one";
}

// The player may leave the item while its rewards still fly.
TEST_F(InboxMenu, RemovesAUsedItemThatThePlayerHasLeft) {
  const auto reward = Make<FakeInboxItem>(1, kCoins);
  const auto second = Make<FakeInboxItem>(2);
  const auto third = Make<FakeInboxItem>(3);
  reward->IsUsedUp = true;
  Open({reward, second, third});
  _view->ContentView->Owner().GetInChildren<CrmInboxRewardView>()->CollectButton->Click();
  _reactions->Held.emplace();
  Accept(reward);
  // Leaving the used item takes its row away at once, from three rows to two, although its reward
  // is still pending. When the reward ends later, the selection must not jump.
  Rows().at(2)->SelectButton->Click();
  EXPECT_EQ(Rows().size(), 2u);
  EXPECT_EQ(Selected(), "Item 3");
  _reactions->Held->TrySetResult();
  EXPECT_EQ(Selected(), "Item 3");
}

TEST_F(InboxMenu, EndsAClickThatTheBackendDoesNotConfirm) {
  const auto item = Make<FakeInboxItem>(1);
  _channel->IsOpen = false;
  Open({item});
  Calls();
  _view->ContentView->CrmButton->Click();
  // The wait for the push channel has a limit. After 9 nothing has been sent; after 11 in total
  // the click goes out although the channel is still closed.
  _stage.Wait(9);
  EXPECT_THAT(Calls(), IsEmpty()) << "waits for the push channel";
  _stage.Wait(2);
  EXPECT_THAT(Calls(), ElementsAre("click 1 choice 0"));
  _inbox->Answer.TrySetException(std::make_exception_ptr(Exception("timed out")));
  EXPECT_FALSE(IsOpen());
  EXPECT_THAT(Reported(), ElementsAre("ERROR_CRM_INBOX_CLICK_FAILED"));
}

}  // namespace
}  // namespace qs::inbox
