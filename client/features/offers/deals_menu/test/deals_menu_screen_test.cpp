/*
 * Plays the menu on a real view tree, from the tap on its button to the popup or feature that
 * opens. The fixture builds a lobby screen from templates, puts the menu's container into it and
 * opens it through the stage, which also records what was opened, logged and reported. The tests
 * drive the views by taps, held fingers and passing time, and some execute the command directly.
 * Menu states change over several frames, so the helpers step or wait before they look.
 */
#include "api/bonuses/records.h"
#include "client/core/assets/testing/scripted_asset_bundles.h"
#include "client/features/offers/deals_menu/impl/deals_menu_model.h"
#include "client/features/offers/deals_menu/test/deals_menu_stage.h"
#include "client/features/offers/deals_menu/ui/deals_menu_container_view.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/root_view.h"
#include "client/gui/views/view_definitions.h"
#include "engine/input/input_system.h"
#include "engine/testing/log_lines.h"
#include "engine/testing/reach.h"

namespace qs::offers {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::SizeIs;

class DealsScreen final : public views::RootView {};

class DealsMenuScreenTest : public testing::Test {
 protected:
  // The models and the screen's presenter have to be in place before OpenView builds the views.
  // The templates must be complete by then too, since the screen comes from the bundle.
  DealsMenuScreenTest() {
    _stage.StartModels();
    _stage.Presenters().Bind<DealsScreen, views::BasePresenter<DealsScreen>>();
    const auto screen = GrowTemplate<DealsScreen>();
    const auto container = GrowTemplate<DealsMenuContainerView>();
    container->SetParent(screen.get(), Placement::Local);
    const auto& menu = *container->Get<DealsMenuContainerView>()->Menu;
    menu.ItemProvider->DirectItems.Clear();
    // Two looks with different names, so that a test can tell from the button's name which one the
    // menu has chosen.
    for (const bool isSpecial : {false, true}) {
      auto look = GrowTemplate(ComponentType::Of<DealsMenuButtonVariant>(), isSpecial ? "special" : "default");
      look->Get<DealsMenuButtonVariant>()->TouchDetector->Menu = &look->Add<widgets::DeselectHandler>();
      (isSpecial ? menu.ButtonProvider->SpecialsButton : menu.ButtonProvider->DefaultButton).Set(std::move(look));
    }
    // Registered under the lobby's own asset path, so that opening the lobby view brings up this
    // screen.
    _stage.Bundles().Add(views::ViewDefinitions::Lobby->LandscapeAssetPath, screen);
    _screen = &_stage.OpenView<DealsScreen>(views::ViewDefinitions::Lobby);
    _container = _screen->Owner().GetInChildren<DealsMenuContainerView>(Search::All);
  }

  DealsMenuView& Menu() { return *_container->Menu; }
  DealsMenuState State() { return Menu().MenuState().Value(); }
  template <class T>
  std::vector<T*> All() {
    // A frame passes first, so that views added or removed by the last action have settled.
    _stage.Step();
    return Menu().Owner().GetAllInChildren<T>(Search::All);
  }
  // Looked up anew at each call, because the menu may have replaced its button in the meantime.
  DealsMenuButtonVariant& Button() { return *All<DealsMenuButtonVariant>().at(0); }
  void OpenMenu() {
    _stage.Tap(Button().DealButton);
    _stage.WaitUntil([&] { return State() == DealsMenuState::Opened; });
  }
  // Keeps the finger on a button for longer than the menu takes to close, and may slide off it.
  void Hold(GameObject& button, Vector2 slide = {}) {
    // Press and release are a second apart, with another second for the menu to react. A slide
    // moves the release point and leaves the press where it was.
    auto& input = _stage.Engine().Get<InputSystem>();
    const Vector2 point = Reach::ForTap(button).Point;
    input.PressPointer(0, point);
    _stage.Wait(1);
    input.ReleasePointer(0, point + slide);
    _stage.Wait(1);
  }
  void WaitUntilClosed() {
    _stage.WaitUntil([&] { return State() == DealsMenuState::Closed; });
  }
  // The mark in the UI state, which is cleared as soon as the menu begins to close. State()
  // reaches Closed later.
  bool IsMarkedAsOpen() { return _stage.UiState().GetActiveStatus(app::UIState::DealsMenuOpened); }
  std::string Logged() {
    std::string events;
    // Empties the log, so that each call returns the events since the last one. Other items'
    // events are dropped with it.
    for (const auto& each : std::exchange(_stage.Analytics->Events, {})) {
      if (each.ItemId == "deals_menu_view") events += each.ActionType + " ";
    }
    return events;
  }

  DealsMenuStage _stage;
  Handle<DealsScreen> _screen;
  Handle<DealsMenuContainerView> _container;
};

TEST_F(DealsMenuScreenTest, ASingleOfferHasAButtonInPlaceOfTheMenu) {
  const auto isShown = [&](const GameObject& object) { return object.IsActive(); };
  for (int offers = 0; offers <= 2; ++offers) {
    SCOPED_TRACE(offers);
    if (offers > 0) _stage.Deliver(std::to_string(offers));
    // Exactly one offer swaps the menu for the single button. With none, the menu stays and its
    // button explains itself by a tooltip.
    EXPECT_EQ(isShown(*_container->SingleDealButtonContainer), offers == 1);
    EXPECT_EQ(isShown(*_container->DirectOfferButtonContainer), offers == 1);
    EXPECT_EQ(isShown(Menu().Owner()), offers != 1);
    if (offers == 1) continue;
    _stage.Tap(Button().DealButton);
    // The tap starts the menu with two offers, and with none it shows the tooltip.
    EXPECT_EQ(Menu().IsBusy(), offers > 1);
    EXPECT_EQ(Button().DisabledTooltip->Owner().IsActive(), offers == 0);
  }
}

TEST_F(DealsMenuScreenTest, ATapOnAnOfferClosesTheMenuAndThenOpensTheOffer) {
  const auto offer = _stage.Deliver("soon", TimeSpan::FromHours(1));
  _stage.Deliver("later");
  EXPECT_TRUE(Button().NotificationBadge->IsActive());
  OpenMenu();
  EXPECT_TRUE(IsMarkedAsOpen());
  const auto items = All<DealsMenuItemView>();
  ASSERT_THAT(items, SizeIs(2));
  EXPECT_EQ(offer->TimesShown, 1);
  EXPECT_TRUE(items[0]->BadgeAnimator->GetBool("HasUnreadEvents"));

  // Set by hand here, as the stage does not derive it from the menu.
  _stage.Opened->ArePopupsAllowed = false;  // as long as the menu is open
  items[0]->OfferButton->Click();
  // The mark goes at once, while the menu is still closing, so that popups can be allowed again.
  EXPECT_FALSE(IsMarkedAsOpen());
  _stage.Step(3);
  // The offer was clicked but has to wait until popups are allowed.
  EXPECT_THAT(_stage.TakeOpened(), IsEmpty());
  _stage.Opened->ArePopupsAllowed = true;
  _stage.Step(2);
  EXPECT_THAT(_stage.TakeOpened(), ElementsAre("popup of soon"));
  // A popup takes the primary action alone.
  EXPECT_THAT(offer->Clicks, SizeIs(1));

  WaitUntilClosed();
  EXPECT_THAT(All<DealsMenuItemView>(), IsEmpty());
  EXPECT_EQ(Logged(), "feature_view_opened feature_view_closed ");
  OpenMenu();
  // The offer was opened before, so its item no longer carries the badge.
  EXPECT_FALSE(All<DealsMenuItemView>().at(0)->BadgeAnimator->GetBool("HasUnreadEvents"));
  // A point away from the menu. A tap there closes it without choosing an offer.
  _stage.TapAt({1900, 1060});
  EXPECT_FALSE(IsMarkedAsOpen());
  WaitUntilClosed();
}

TEST_F(DealsMenuScreenTest, StaysWhileAFingerIsOnIt) {
  for (const char* each : {"a", "b"}) _stage.Deliver(each);
  OpenMenu();
  // The press lasts longer than the closing takes, and the menu must still handle the release
  // properly.
  Hold(Button().DealButton->Owner());
  EXPECT_EQ(State(), DealsMenuState::Closed);
  OpenMenu();
  Hold(All<DealsMenuItemView>().at(0)->OfferButton->Owner());
  EXPECT_THAT(_stage.TakeOpened(), ElementsAre("popup of a"));
  EXPECT_EQ(State(), DealsMenuState::Closed);

  OpenMenu();
  // The finger comes up 900 units to the right of the item, so this is no click and the menu
  // stays.
  Hold(All<DealsMenuItemView>().at(0)->OfferButton->Owner(), {900, 0});
  EXPECT_EQ(State(), DealsMenuState::Opened) << "the player has thought better of it";
  _stage.TapAt({1900, 1060});
  WaitUntilClosed();
  EXPECT_THAT(_stage.TakeOpened(), IsEmpty());
}

TEST_F(DealsMenuScreenTest, OpensOneOfferAtATime) {
  for (const char* each : {"a", "b", "c"}) _stage.DeliverDirect(each, lobby::UiTarget("reward_chase"));
  OpenMenu();
  const auto items = All<DealsMenuItemView>();
  // All three are clicked before a frame passes, as fast fingers might do.
  for (const auto* each : items) each->OfferButton->Click();
  EXPECT_THAT(_stage.TakeOpened(), ElementsAre("cases, Lobby"));
  // Three offers less the one that opened. The ignored clicks have cost nothing.
  EXPECT_THAT(_stage.Offers().CrmBanners(), SizeIs(2));
}

TEST_F(DealsMenuScreenTest, ForgetsAnOfferThatEndsWhileItWaitsForAPopup) {
  _stage.Opened->ArePopupsAllowed = false;
  const auto command = _stage.Container().Resolve<IOpenDealsMenuItemCommand>();
  const auto offer = _stage.Deliver("a", TimeSpan::FromMinutes(1));
  command->Execute(offer);
  // A second offer waits on the same command, which shows that dropping the first does not disturb
  // it.
  command->Execute(_stage.Deliver("b"));
  _stage.Step();
  // Ends the offer during the wait. The command looks at the time left once more before it shows
  // the popup.
  offer->Left = {};
  _stage.Opened->ArePopupsAllowed = true;
  _stage.Step(2);
  EXPECT_THAT(_stage.TakeOpened(), ElementsAre("popup of b"));

  _stage.Opened->ArePopupsAllowed = false;
  command->Execute(_stage.Deliver("c"));
  // Cancels the wait for "c", so that allowing popups afterwards shows nothing.
  _stage.Container().Get<app::IRestartNotifier>().RestartOccured();
  _stage.Opened->ArePopupsAllowed = true;
  _stage.Step(2);
  EXPECT_THAT(_stage.TakeOpened(), IsEmpty()) << "the client has restarted";
}

TEST_F(DealsMenuScreenTest, AnOpenMenuChangesOnlyAfterItHasClosed) {
  const auto first = _stage.Deliver("a");
  _stage.Deliver("b");
  OpenMenu();
  _stage.Deliver("c");
  // Calls for the special look, which must not replace the button under the player's finger while
  // the menu is open.
  _stage.Neighbours->Vip.Set("V-Elite");
  EXPECT_THAT(All<DealsMenuItemView>(), SizeIs(2));
  EXPECT_THAT(Button().Name(), HasSubstr("default"));
  _stage.Tap(Button().DealButton);
  WaitUntilClosed();
  EXPECT_THAT(Button().Name(), HasSubstr("special"));

  OpenMenu();
  ASSERT_THAT(All<DealsMenuItemView>(), SizeIs(3));
  // Leaves "a" as the one offer. The open menu disables the items of the others and keeps its
  // layout, and the single button takes over once it has closed.
  for (const char* each : {"b", "c"}) _stage.Offers().RemoveSpecialOfferCrm(each);
  EXPECT_FALSE(All<DealsMenuItemView>().at(1)->OfferButton->IsInteractable());
  EXPECT_FALSE(_container->SingleDealButtonContainer->IsActive());
  _stage.TapAt({1900, 1060});
  _stage.WaitUntil([&] { return !Menu().IsBusy(); });
  EXPECT_TRUE(_container->SingleDealButtonContainer->IsActive());
  EXPECT_FALSE(Menu().Owner().IsActive());
}

TEST_F(DealsMenuScreenTest, OpensAndClosesByItselfUntilThePlayerUsesIt) {
  auto& model = _stage.Container().Get<DealsMenuModel>();
  for (const char* each : {"a", "b"}) _stage.Deliver(each);
  model.TriggerDealsMenuOpen(5);
  // Still within the 5 seconds given. The 2 that follow make 6 and pass them.
  _stage.Wait(4);
  EXPECT_EQ(State(), DealsMenuState::Opened);
  EXPECT_TRUE(IsMarkedAsOpen());
  _stage.Wait(2);
  EXPECT_EQ(State(), DealsMenuState::Closed);
  EXPECT_FALSE(IsMarkedAsOpen());
  // What the menu does by itself is not logged as the player's action.
  EXPECT_EQ(Logged(), "");

  // 0 means that the menu does not close by itself, so it is still open after a minute.
  model.TriggerDealsMenuOpen(0);
  _stage.Wait(60);
  EXPECT_EQ(State(), DealsMenuState::Opened);
  _stage.Tap(Button().DealButton);
  WaitUntilClosed();
  // The player has used the menu by now, so the trigger is ignored.
  model.TriggerDealsMenuOpen(5);
  EXPECT_FALSE(Menu().IsBusy());

  OpenMenu();
  // The view goes while its menu is open, so nothing but its removal can clear the mark.
  _stage.Views().CloseView(*_screen);
  _stage.WaitUntil([&] { return !_screen; });
  EXPECT_FALSE(IsMarkedAsOpen()) << "popups would never show again";
}

TEST_F(DealsMenuScreenTest, OpensTheFeatureToWhichAnOfferLeads) {
  // The target names the bonus "gold", and the wheel is opened with this subtype.
  const auto bonus = std::make_shared<api::bonuses::ItemConsumeBonus>();
  bonus->Subtype = "gold wheel";
  _stage.Wheels->Bonuses["gold"] = bonus;
  const auto command = _stage.Container().Resolve<IOpenDealsMenuItemCommand>();
  const std::pair<std::string, std::string> cases[] = {
      {lobby::UiTarget("special_wheel", "gold"), "wheel gold wheel, crm_event::a"},
      {lobby::UiTarget("rolling_offer"), "rolling offer, Lobby"},
      {lobby::UiTarget("non_incremental_dial_a_deal"), "dial of a, Lobby"},
      {lobby::UiTarget("reward_chase"), "cases, Lobby"},
      {lobby::UiTarget("missions"), "popup of a"},
  };
  for (const auto& [target, opened] : cases) {
    SCOPED_TRACE(target);
    const auto item = _stage.DeliverDirect("a", target);
    command->Execute(item);
    EXPECT_THAT(_stage.Offers().CrmBanners(), IsEmpty());
    EXPECT_THAT(_stage.TakeOpened(), ElementsAre(opened));
    // A feature gets the primary and then, as its screen opens, the secondary action. A popup gets
    // the first alone.
    EXPECT_THAT(item->Clicks, SizeIs(opened == "popup of a" ? 1 : 2));
  }

  // There is no bonus of that name, so nothing opens and one silent report is made.
  command->Execute(_stage.DeliverDirect("a", lobby::UiTarget("special_wheel", "silver")));
  ASSERT_THAT(_stage.Errors().Reports, SizeIs(1));
  EXPECT_EQ(_stage.Errors().Reports[0].Severity, errors::ErrorSeverity::Silent);
  // Neither a direct nor a sales offer, so the command does nothing with it.
  command->Execute(std::make_shared<crm::FakeCrmItem>("a", R"({"type": "image_popup"})"));
  const LogLines warnings(LogLevel::Warn);
  command->Execute(nullptr);
  EXPECT_THAT(warnings(), ElementsAre(HasSubstr("CrmItem is null")));
  EXPECT_THAT(_stage.TakeOpened(), IsEmpty());
}

// So that the player can try again.
TEST_F(DealsMenuScreenTest, KeepsAnOfferWhoseFeatureFailsToOpen) {
  // With a bonus in place, the wheel gets as far as its command, and the failure is that of the
  // screen.
  _stage.Wheels->Bonuses["gold"] = std::make_shared<api::bonuses::ItemConsumeBonus>();
  _stage.Opened->HasFailed = true;
  int offers = 0;
  const auto clicks = [&](const std::string& target) {
    // A fresh id for each offer, as a repeated one would not be listed a second time.
    const auto item = _stage.DeliverDirect(std::to_string(++offers), target);
    _stage.Container().Resolve<IOpenDealsMenuItemCommand>()->Execute(item);
    return item->Clicks.size();
  };
  for (const char* each : {"special_wheel", "rolling_offer", "non_incremental_dial_a_deal", "reward_chase"}) {
    EXPECT_EQ(clicks(lobby::UiTarget(each, "gold")), 1u) << "the backend would withdraw it after the second one";
  }
  // The secondary action waits for a screen that has not opened, so the four offers are still
  // there.
  EXPECT_THAT(_stage.Offers().CrmBanners(), SizeIs(4));

  const std::string item = R"({"type": "allocated_item"}, )";
  // The target for the wheel is one part of a multiple target, so the offer is completed before
  // the wheel is opened, and the failure comes too late to keep it.
  EXPECT_EQ(clicks(R"({"type": "multiple", "targets": [)" + item + lobby::UiTarget("special_wheel", "gold") + "]}"), 2u)
      << "the backend pays the wheel's spin with the second one";
  // The four from before. The fifth was removed when it was completed.
  EXPECT_THAT(_stage.Offers().CrmBanners(), SizeIs(4));
  // Five attempts, which are recorded although the screens failed.
  EXPECT_THAT(_stage.TakeOpened(), SizeIs(5));
}

}  // namespace
}  // namespace qs::offers
