/*
 * Tests the ways into charms with the client running on scripted backend answers and bundles: the
 * loading screen, its errors and the screens behind it. The later tests put small views of their
 * own on the stage and let the presenter binder attach the presenters, to try the shared top bar,
 * badges, panel and closable popup. Views open and numbers count over several frames, hence the
 * waits between a step and its check.
 */
#include <string>
#include <utility>

#include "client/features/charms/load_and_open_charms_command.h"
#include "client/features/charms/parts/action_invoker_closable_presenter.h"
#include "client/features/charms/parts/charms_assets_preload_command.h"
#include "client/features/charms/parts/charms_panel_presenter.h"
#include "client/features/charms/parts/charms_panel_view.h"
#include "client/features/charms/parts/charms_top_bar_presenter.h"
#include "client/features/charms/parts/charms_top_bar_view.h"
#include "client/features/charms/parts/ui/charms_loading_screen.h"
#include "client/features/charms/parts/ui/shards_trade_notification_badge.h"
#include "client/features/charms/testing/charms_fixture.h"
#include "client/features/charms/trade/shards_trade_model.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/root_view.h"
#include "client/gui/views/view_layer_names.h"
#include "engine/assets/grown.h"

namespace qs::charms {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using views::ViewDefinitions;
using enum CharmsDestinationView;

class CharmsEntryTest : public CharmsFixture {
 protected:
  // Without it, the hub shows a summary first.
  void UseUpGalesFragments() { GiveCurrency("gale_fragment", 2); }
  // Sets the balance and does not add to it: with 40 special shards, a value of 60 leaves 60. Each
  // push carries a higher version than the one before, starting at 101.
  void GiveCurrency(const std::string& type, int balance) {
    PushPlayer(Format(R"({{"update_version": {0}, "currencies": [{{"type": "{1}", "value": {2}}}]}})", ++_version, type,
                      balance));
  }
  void Open(const char* source, CharmsDestinationView destination) {
    Get<ILoadAndOpenCharmsCommand>().Execute(source, destination);
  }
  bool HasPopup() { return Get<views::IQuellstarViewManager>().HasViewOnLayer(views::ViewLayerNames::Popups); }
  // Closes one view and then waits for the whole layer to be empty, so it suits a single popup.
  void ClosePopup() {
    Get<views::IQuellstarViewManager>().CloseCurrentViewOnLayer(views::ViewLayerNames::Popups);
    WaitUntil([this] { return !HasPopup(); });
  }

  // The cast throws if another popup is on top, so wait for the loading screen first.
  CharmsLoadingScreenView& LoadingScreen() {
    return dynamic_cast<CharmsLoadingScreenView&>(
        *Get<views::IViewManager>().GetLayer(views::ViewLayerNames::Popups).CurrentView());
  }

 private:
  int _version = 100;
};

TEST_F(CharmsEntryTest, LeadsThroughTheLoadingScreenToTheScreenThatIsAskedFor) {
  StartWithCharms();
  UseUpGalesFragments();
  const struct {
    const char* Source;
    CharmsDestinationView Destination;
    const views::CataloguedView* Opens;
    int LoggedVisits;
  } cases[] = {
      {"lobby", HUB, &ViewDefinitions::CharmsHub, 1},
      {"slot/105", HUB, &ViewDefinitions::CharmsHub, 1},
      {"Crm", HUB, &ViewDefinitions::CharmsHub, 0},
      {"Crm", SHARDS, &ViewDefinitions::CharmsShardsView, 0},
      {"Crm", FRAGMENT_REVEAL, &ViewDefinitions::NormalFragmentRevealView, 0},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(Format("{0} {1}", each.Source, each.Opens->operator->()->ViewId));
    // The cases share one client and its log goes on growing, so each case counts only what was
    // added since it began.
    const std::size_t logged = Logged("charms_hub_viewed").size();
    Open(each.Source, each.Destination);
    WaitForView(*ViewDefinitions::CharmsLoadingScreen);
    WaitForView(**each.Opens);
    EXPECT_EQ(Logged("charms_hub_viewed").size() - logged, each.LoggedVisits);
    ClosePopup();
  }

  // With a balance of 2 the hub opened above. With 5 there are fragments to apply, so
  // ShowCharmsHubCommand opens the summary, which uses the normal reveal.
  GiveCurrency("gale_fragment", 5);
  Open("lobby", HUB);
  WaitForView(*ViewDefinitions::NormalFragmentRevealView);
  EXPECT_FALSE(IsOpen(*ViewDefinitions::CharmsHub)) << "the player first sees what his fragments bring";
}

TEST_F(CharmsEntryTest, ShowsTheDownloadAndLeadsNowhereOnceItIsClosed) {
  Bundles->HoldDownloads();
  StartWithCharms();
  UseUpGalesFragments();
  Open("lobby", HUB);
  WaitForView(*ViewDefinitions::CharmsLoadingScreen);
  // The bundles are asked for one after the other, so the icons are not requested while this one
  // is held.
  EXPECT_EQ(Bundles->Requested.back(), "charms/charms_main") << "the icons follow";
  ClosePopup();

  // The second load begins while the downloads of the first are still held. A hub that opened
  // after the release could only come from the closed screen.
  Open("lobby", SHARDS);
  WaitForView(*ViewDefinitions::CharmsLoadingScreen);
  Bundles->FinishDownloads();
  // Read before the next wait, while the load is half done.
  EXPECT_FLOAT_EQ(LoadingScreen().ProgressBar->Progress(), 0.5f);
  WaitForView(*ViewDefinitions::CharmsShardsView);
  EXPECT_FALSE(IsOpen(*ViewDefinitions::CharmsHub)) << "that screen was closed";
  EXPECT_THAT(Errors->Reports, IsEmpty());
}

TEST_F(CharmsEntryTest, RestartsTheClientIfItLacksWhatTheScreensNeed) {
  const struct {
    const char* What;
    std::function<void()> Break;
    const char* Error;
  } cases[] = {
      {"charms are off", [this] { Settings["charms_url"] = ""; }, "ERROR_CHARMS_BUNDLES_LOAD_FAILED"},
      {"no catalogue",
       [this] {
         // The case before switched charms off and the setting outlives the restart, so it is
         // switched on again to get as far as the catalogue.
         Settings["charms_url"] = "on";
         Backend().Answer(kCatalogue, {.Status = 400});
       },
       "ERROR_GENERIC"},
      {"no icons", [this] { Bundles->Bundles.erase("charms_icons"); }, "ERROR_GENERIC"},
  };
  StartWithCharms();
  for (const auto& each : cases) {
    SCOPED_TRACE(each.What);
    each.Break();
    // The new client has to load again. The old one already held the catalogue, and Load does not
    // refresh a catalogue that is there.
    Restart();
    WaitForLobby();
    TakeErrors();  // the lobby loads the bundles too
    Errors->Reports.clear();
    Open("lobby", HUB);
    Wait(3);
    // Ends the test if the report is missing, because the next lines index it.
    ASSERT_EQ(Errors->Reports.size(), 1u);
    EXPECT_EQ(Errors->Reports[0].Reported.Description, each.Error);
    EXPECT_TRUE(IsOpen(*ViewDefinitions::CharmsLoadingScreen));
    EXPECT_THAT(TakeErrors(), IsEmpty());

    // The client restarts through the callback of the report and not when the error occurs, so the
    // count is taken right before the call.
    const int restarts = Restarts();
    Errors->Reports[0].Callback();
    EXPECT_EQ(Restarts(), restarts + 1);
    WaitForLobby();
    EXPECT_FALSE(HasPopup());
    TakeErrors();
  }
}

// The parts below belong to screens of other folders. These are the plainest screens that have them.

class PlainTopBar final : public CharmsTopBarView {};
class PlainTopBarPresenter final : public CharmsTopBarPresenter<PlainTopBar> {};

TEST_F(CharmsEntryTest, CountsTheShardsAndLeadsToTheirShop) {
  StartWithCharms();
  auto& bar = Stage::Open<PlainTopBar>();
  Get<views::PresenterBinder>().Bind<PlainTopBar, PlainTopBarPresenter>();
  Get<views::PresenterBinder>().CreatePresenter(bar);
  EXPECT_EQ(TextOf(bar.NormalShardsAmount), "250");
  EXPECT_EQ(TextOf(bar.SpecialShardsAmount), "40");

  // The new balance arrives before the bar has finished moving in. It keeps 40 even after the
  // wait, and only the end of the transition makes it count up to 60.
  GiveCurrency("special_shards", 60);
  Wait(2);
  EXPECT_EQ(TextOf(bar.SpecialShardsAmount), "40");
  bar.OnTransitionInFinished();
  EXPECT_EQ(TextOf(bar.SpecialShardsAmount), "40") << "it counts up";
  Wait(2);
  EXPECT_EQ(TextOf(bar.SpecialShardsAmount), "60");

  bar.BuySpecialShardsButton->Clicked();
  WaitForView(*ViewDefinitions::ShopView);
}

TEST_F(CharmsEntryTest, MarksSummonsThatThePlayerCanAfford) {
  StartWithCharms();
  // Without trade actions there is no cost to compare a balance with, so they must be there first.
  WaitUntil([this] { return !Get<ShardsTradeModel>().TradeActions().empty(); });
  // The view type cannot be deduced from the arguments, hence the calls through operator(). No
  // Bind is needed, since CharmsPartsInstaller pairs both badge views with their presenters.
  const auto open = [this]<class View>(std::vector<CharmsShardType> types) -> Ref<GameObject>& {
    auto& view = Stage::Open<View>();
    view.ShardsTypes = std::move(types);
    Get<views::PresenterBinder>().CreatePresenter(view);
    return view.Badge;
  };
  using enum CharmsShardType;
  auto& any = open.operator()<ShardsTradeNotificationBadgeView>({Normal, Special});
  auto& special = open.operator()<ShardsTradeNotificationBadgeView>({Special});
  auto& none = open.operator()<ShardsTradeNotificationBadgeView>({});
  auto& specialToggle = open.operator()<ShardsToggleTradeNotificationBadgeView>({Special});
  const auto shown = [&] {
    return std::vector({any->IsActive(), special->IsActive(), none->IsActive(), specialToggle->IsActive()});
  };
  // The player starts with 250 normal and 40 special shards. A normal summon is within reach, a
  // special one is not until the balance is 50, and a badge without types stays dark.
  EXPECT_THAT(shown(), ElementsAre(true, false, false, false));
  GiveCurrency("special_shards", 50);
  EXPECT_THAT(shown(), ElementsAre(true, true, false, true));
  Get<ShardsTradeModel>().SetCurrentShardType(Special);
  EXPECT_THAT(shown(), ElementsAre(true, true, false, false)) << "the toggle's summons are on the screen";
  Get<ShardsTradeModel>().SetCurrentShardType(Normal);
  EXPECT_TRUE(specialToggle->IsActive());
}

class PlainPanel final : public CharmsPanelView {
 public:
  using CharmsPanelView::Icons;
};
class PlainPanelPresenter final : public CharmsPanelPresenter<PlainPanel> {
 public:
  // Fills the panel at once, because the charms are already there and the test checks the icons
  // before it refreshes them.
  void Initialize() override {
    CharmsPanelPresenter::Initialize();
    OnCharmsReceived();
  }

 private:
  void OnCharmsReceived() override {
    View().SetupCharmsIcons(SortEligibleCharms(_charms.Charms(), true), _charms.ActiveCharm(),
                            _selected.SelectedCharm().Value());
  }
};

TEST_F(CharmsEntryTest, KeepsAnIconForEachCharm) {
  StartWithCharms();
  auto& panel = Stage::Open<PlainPanel>();
  const auto fire = GrowData<CharmIconAsset>();
  fire->Name = "Icon_fire";
  const auto icons = std::static_pointer_cast<CharmsIconAssetProvider>(DataType::Of<CharmsIconAssetProvider>().Make());
  // Prefix and category together give the asset's name: "Icon_" and "fire" make "Icon_fire".
  icons->NamePrefix = "Icon_";
  icons->Assets.Add() = fire;
  panel.OwnedCharmIcons = icons;
  Get<views::PresenterBinder>().Bind<PlainPanel, PlainPanelPresenter>();
  Get<views::PresenterBinder>().CreatePresenter(panel);
  const auto ids = [&] {
    std::vector<int> ids;
    for (const auto& each : panel.Icons()) ids.push_back(each->CharmId());
    return ids;
  };
  EXPECT_THAT(ids(), ElementsAre(1, 4, 2)) << "Gale has no icon, and Frost is not owned";

  // Held on purpose: the checks after the refresh compare with this object, to see that the icon
  // is kept and gets the new charm data.
  const auto ember = panel.Icons()[0];
  ember->SelectButton->Clicked();
  EXPECT_EQ(Get<CharmsSelectedModel>().SelectedCharm().Value(), Charm(1));
  EXPECT_TRUE(ember->SelectedFrame->IsActive());
  EXPECT_FALSE(panel.Icons()[1]->SelectedFrame->IsActive());

  // The change is made on copies and assigned back step by step: the members to the charm, the
  // charm to the list, the list to CharmsData.
  JsonArray charms = CharmsData.Items();
  JsonObject frost = charms[1].Members();
  frost["category"] = "fire";
  frost["user_status"] = JsonObject{{"current_level", 1}};
  charms[1] = std::move(frost);
  CharmsData = std::move(charms);
  Await(Charms().Refresh());
  EXPECT_EQ(panel.Icons()[0], ember);
  EXPECT_EQ(ember->Charm(), Charm(1)) << "the new object";
  EXPECT_THAT(ids(), ElementsAre(1, 4, 2));
  // Charm 2 keeps the third place but now hangs under the owned charms. That leaves the section
  // for the others empty, so it is hidden.
  EXPECT_EQ(panel.Icons()[2]->Owner().Parent(), panel.OwnedCharmsParent.Get());
  EXPECT_FALSE(panel.NotOwnedPanelSection->IsActive());
}

class PlainPopup final : public views::RootView {};
class PlainPopupPresenter final : public ActionInvokerClosablePresenter<PlainPopup> {};

TEST_F(CharmsEntryTest, RunsThePopupsActionWhenThePlayerClosesIt) {
  StartToLobby();
  Get<views::PresenterBinder>().Bind<PlainPopup, PlainPopupPresenter>();
  // Not set back between the rounds, while closes is. The popup with an action runs it once, the
  // one with a null payload runs nothing, and both ask to be closed.
  int runs = 0;
  const Action countRuns = [&runs] { ++runs; };
  for (const auto& payload : {views::Payload(countRuns), std::shared_ptr<views::IPayloadInjector>()}) {
    auto& popup = Stage::Open<PlainPopup>();
    const auto presenter =
        std::dynamic_pointer_cast<PlainPopupPresenter>(Get<views::PresenterBinder>().CreatePresenter(popup, payload));
    int closes = 0;
    presenter->CloseViewRequested += [&closes] { ++closes; };
    popup.OnBackButtonPressed();
    EXPECT_EQ(closes, 1);
  }
  EXPECT_EQ(runs, 1);
}

}  // namespace
}  // namespace qs::charms
