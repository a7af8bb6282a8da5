/*
 * Drives the piggy bank button of the top bar on a staged lobby, with fakes in place of the banks
 * and the models around it. The fixture binds the fakes before a test opens the lobby, since the
 * presenter injects them. A contribution goes from the fake neighbours through the presenter to a
 * widget, whose animator event and particles the fixture turns into a list of names. The tests
 * move time on by hand, because the bar waits 0.55 seconds before it follows banks that were
 * already there when it opened.
 */
#include <gmock/gmock.h>

#include <map>
#include <optional>
#include <set>
#include <string>
#include <utility>
#include <vector>

#include "base/enum_name.h"
#include "client/core/app/testing/fake_ui_state_model.h"
#include "client/core/app/topbar_model.h"
#include "client/core/assets/testing/scripted_asset_bundles.h"
#include "client/core/wiring/testing/composition_slot.h"
#include "client/features/piggybank/open_piggy_bank_command.h"
#include "client/features/piggybank/piggy_bank_contribution_progress_model.h"
#include "client/features/piggybank/testing/fake_piggy_banks.h"
#include "client/features/piggybank/topbar/ui/piggy_bank_top_bar_widgets_view.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/root_view.h"
#include "client/gui/views/testing/view_stage.h"
#include "client/gui/views/view_definitions.h"

namespace qs::piggybank {
namespace {

using api::piggy_banks::ContributionType;
using enum ContributionType;
using app::UILayer;
using testing::ElementsAre;
using testing::IsEmpty;

// One object stands in for three interfaces, so a test can enable the bar, add contributions and
// read the opened locations in one place.
struct TopBarNeighbours final : Object, app::ITopbarModel, IOpenPiggyBankCommand, IPiggyBankContributionProgressModel {
  collections::IBindableProperty<bool>& IsEnabled() override { return IsTopBarEnabled; }
  void StartBlockingOperation() override {}
  void EndBlockingOperation() override {}
  void Execute(std::string location) override { Opened.push_back(std::move(location)); }
  bool IsAnyPendingProgress(ContributionType type) const override { return Pending.contains(type); }
  // Takes the entry out of the map, so a contribution is handed out once. After Contribute(Gems,
  // true) the first call returns Gems with the overflow flag set, and a second call returns
  // nothing.
  std::optional<PiggyBankProgress> ProcessPendingProgress(ContributionType type) override {
    const auto found = Pending.extract(type);
    if (found.empty()) return {};
    return PiggyBankProgress{type, found.mapped()};
  }
  // Stores the entry before raising the event, because the presenter fetches it from within its
  // handler. A second contribution of a type that still waits replaces the flag, so the two merge
  // into one.
  void Contribute(ContributionType type, bool overflows = false) {
    Pending[type] = overflows;
    ProgressAdded(type);
  }

  collections::MutableBindableProperty<bool> IsTopBarEnabled{true};
  std::vector<std::string> Opened;
  std::map<ContributionType, bool> Pending;  // whether the bank overflows
};

class Lobby final : public views::RootView {
 public:
  Ref<PiggyBankTopBarWidgetsView> PiggyBanks{"_piggyBanks"};
};

class TopBarWidgetsTest : public testing::Test {
 protected:
  TopBarWidgetsTest() {
    Container& container = _stage.Container();
    container.Instance(_banks).As<IPiggyBankModel>();
    container.Instance(_neighbours).As<app::ITopbarModel, IOpenPiggyBankCommand, IPiggyBankContributionProgressModel>();
    app::BindSlot(container, "PiggyBankTopBarInstaller");
    _stage.Presenters().Bind<Lobby, views::BasePresenter<Lobby>>();
    // The presenter holds contributions back unless a state exists and its layer is Root, so each
    // test starts from there.
    SetLayer(UILayer::Root);
  }

  PiggyBankTopBarWidgetsView& Open() {
    const auto& lobby = views::ViewDefinitions::Lobby;
    _stage.Bundles().Add(lobby->LandscapeAssetPath, GrowTemplate<Lobby>());
    auto& view = *_stage.OpenView<Lobby>(lobby).PiggyBanks;
    for (const auto& each : view.Widgets) {
      const ContributionType type = each->ContributionType;
      // The event name must match the one the widget waits for. The type is captured by value,
      // because the loop's local is gone by the time the event comes.
      each->Widget->Owner().Get<Animator>()->AddListener("ContributionAnimationFinished",
                                                         [this, type] { _animated.insert(type); });
    }
    return view;
  }
  // Opens the bar and waits until it follows the banks.
  PiggyBankTopBarWidgetsView& OpenWith(std::initializer_list<ContributionType> banks) {
    for (const ContributionType each : banks) _banks->Add(each);
    auto& view = Open();
    // 0.6 seconds outlast the presenter's delay of 0.55, so the widgets have their banks on
    // return.
    _stage.Wait(0.6f);
    return view;
  }
  void SetLayer(UILayer layer) {
    _stage.States().Properties.Set(std::make_shared<app::StateProperties>(app::StateProperties{.Layer = layer}));
  }
  // Names the contributions that were shown since the last call, such as "Gems" or "Gems overflow".
  std::vector<std::string> Shown(const PiggyBankTopBarWidgetsView& view) {
    _stage.Step(3);
    std::vector<std::string> shown;
    for (const auto& each : view.Widgets) {
      const std::string name = EnumName(*each->ContributionType);
      // The erase returns 1 if the type was there and forgets it at once, so the next call reports
      // newer animations only.
      if (_animated.erase(*each->ContributionType)) shown.push_back(name);
      ParticleSystem& particles = *each->Widget->OverflowParticles;
      if (particles.IsEmitting()) shown.push_back(name + " overflow");
      // Stopped so that particles from this contribution are not reported again by the next call.
      particles.Stop();
    }
    return shown;
  }

  views::ViewStage _stage;
  const std::shared_ptr<FakePiggyBanks> _banks = Make<FakePiggyBanks>();
  const std::shared_ptr<TopBarNeighbours> _neighbours = Make<TopBarNeighbours>();
  std::set<ContributionType> _animated;
};

TEST_F(TopBarWidgetsTest, AppearWithTheBanksAndOpenThem) {
  auto& view = Open();
  EXPECT_FALSE(view.Owner().IsActive());
  _banks->Add(Coins);
  // The bar opened without banks, so this event updates it at once and the test needs no wait.
  _banks->Initialised();
  EXPECT_TRUE(view.Owner().IsActive());

  _neighbours->IsTopBarEnabled.Set(false);
  EXPECT_FALSE(_stage.CanTap(view.WidgetButton));
  _neighbours->IsTopBarEnabled.Set(true);
  _stage.Tap(view.WidgetButton);
  EXPECT_THAT(_neighbours->Opened, ElementsAre(""));
}

TEST_F(TopBarWidgetsTest, FollowTheLatestBank) {
  // Unknown has no widget. The bar has to pass over it, since asking the icon source for its
  // picture would throw.
  auto& view = OpenWith({Coins, Unknown});
  PiggyBankTopBarWidgetView& widget = *view.Widgets[0].Widget;
  const auto icons = GrowData<PiggyBanksIconSource>();
  icons->Coins->Level1 = Make<Sprite>();
  icons->Coins->Full = Make<Sprite>();
  const auto first = Make<FakePiggyBank>(Coins);
  const auto second = Make<FakePiggyBank>(Coins);
  widget.Initialise(first, icons);
  // The second call must also end the subscription to the first bank, which the listener count of
  // 0 checks below.
  widget.Initialise(second, icons);
  EXPECT_EQ(widget.Icon->GetSprite(), icons->Coins->Level1.Get());
  second->Update({.DisplayLevelType = DisplayLevelType::Full});
  EXPECT_EQ(widget.Icon->GetSprite(), icons->Coins->Full.Get());
  EXPECT_EQ(first->Updated.Count(), 0u);
}

TEST_F(TopBarWidgetsTest, ShowContributionsOnceNothingCoversThem) {
  _banks->Add(Coins);
  _banks->Add(Gems);
  auto& view = Open();
  // This falls within the delay, so the contribution stays pending until the wait below lets the
  // presenter fetch it.
  _neighbours->Contribute(Coins);
  EXPECT_THAT(Shown(view), IsEmpty()) << "the banks are not there yet";
  _stage.Wait(0.6f);
  EXPECT_THAT(Shown(view), ElementsAre("Coins"));

  SetLayer(UILayer::Popup);
  _neighbours->Contribute(Gems, true);
  _neighbours->Contribute(Zarnel);
  EXPECT_THAT(Shown(view), IsEmpty());
  // The layer change makes the presenter go through the supported types again. Gems is fetched,
  // while Zarnel is not among them and stays in the map.
  SetLayer(UILayer::Root);
  EXPECT_THAT(Shown(view), ElementsAre("Gems", "Gems overflow"));
  EXPECT_TRUE(_neighbours->IsAnyPendingProgress(Zarnel)) << "the player has no such bank";

  _neighbours->Contribute(Coins);
  // The bar is uncovered, so both contributions are fetched as they arrive. The second finds the
  // animation running and adds just the particles.
  _neighbours->Contribute(Coins, true);
  EXPECT_THAT(Shown(view), ElementsAre("Coins", "Coins overflow")) << "one animation, and particles";
  _neighbours->Contribute(Coins);
  EXPECT_THAT(Shown(view), ElementsAre("Coins"));
}

// Hiding an object ends its animation without the last events.
TEST_F(TopBarWidgetsTest, MoveAgainAfterTheyWereHidden) {
  auto& view = OpenWith({Coins});
  Canvas& picture = *view.Widgets[0].Widget->Owner().Get<Canvas>();
  picture.OverrideSorting = true;  // by the animation
  _neighbours->Contribute(Coins);
  view.SetWidgetVisibility(false);
  EXPECT_FALSE(picture.OverrideSorting) << "it would stay above the popups";
  // The presenter fetches this one although the bar is hidden, and the widget drops it, so nothing
  // is left to show when the bar returns.
  _neighbours->Contribute(Coins, true);
  _stage.Step(3);
  view.SetWidgetVisibility(true);
  EXPECT_THAT(Shown(view), IsEmpty());
  _neighbours->Contribute(Coins);
  EXPECT_THAT(Shown(view), ElementsAre("Coins"));
}

}  // namespace
}  // namespace qs::piggybank
