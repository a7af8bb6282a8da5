/*
 * Tests the lobby widget with its real view and presenter, while fakes stand in for the models,
 * the tutorial, the analytics and the top bar. A test changes a fake's state, raises the matching
 * event and then checks the widget's objects or the calls that were recorded. The order matters,
 * as a changed field of a fake shows in the widget only after an event that makes the presenter
 * read it.
 */
#include <gmock/gmock.h>

#include "client/core/app/topbar_model.h"
#include "client/core/assets/testing/scripted_asset_bundles.h"
#include "client/core/wiring/testing/composition_slot.h"
#include "client/features/daily_spin/open_daily_supreme_spin_command.h"
#include "client/features/daily_spin/testing/fake_daily_respin_model.h"
#include "client/features/daily_spin/testing/fake_daily_spin_tutorials.h"
#include "client/features/daily_spin/testing/fake_daily_supreme_spin_analytics_model.h"
#include "client/features/daily_spin/testing/fake_daily_supreme_spin_model.h"
#include "client/features/daily_spin/widget/ui/daily_supreme_spin_widget_view.h"
#include "client/gui/views/base_presenter.h"
#include "client/gui/views/root_view.h"
#include "client/gui/views/testing/view_stage.h"
#include "client/gui/views/view_definitions.h"

namespace qs::daily_spin {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

struct Spin final : Object, FakeDailySupremeSpinModel {};
struct Respin final : Object, FakeDailyRespinModel {};
struct Journey final : Object, FakeDailyRespinTutorial {
  void Startup() override { Calls.push_back("Startup"); }
};
// One object serves as both the analytics and the command, so a single list shows that the click
// is logged before the wheel opens.
struct Analytics final : Object, FakeDailySupremeSpinAnalyticsModel, IOpenDailySupremeSpinCommand {
  void Execute() override { Events.push_back("open"); }
};
struct TopBar final : Object, app::ITopbarModel {
  collections::IBindableProperty<bool>& IsEnabled() override { return Enabled; }
  void StartBlockingOperation() override {}
  void EndBlockingOperation() override {}
  collections::MutableBindableProperty<bool> Enabled;
};

// A root view that does nothing but hold the widget, as the lobby's template does.
class Lobby final : public views::RootView {
 public:
  Ref<DailySupremeSpinWidgetView> Widget{"_widget"};
};

class LobbyWidgetTest : public testing::Test {
 protected:
  LobbyWidgetTest() {
    Container& container = _stage.Container();
    container.Instance(_model).As<IDailySupremeSpinModel>();
    container.Instance(_respin).As<IDailyRespinModel>();
    container.Instance(_journey).As<IDailyRespinTutorial>();
    container.Instance(_analytics).As<IDailySupremeSpinAnalyticsModel, IOpenDailySupremeSpinCommand>();
    container.Instance(_topBar).As<app::ITopbarModel>();
    // Binds the presenter through the installer's own step, so the tests cover that registration
    // as well.
    app::BindSlot(container, "DailySpinWidgetInstaller");
    _stage.Presenters().Bind<Lobby, views::BasePresenter<Lobby>>();
  }

  // Set up the fakes before this call where the first state matters: the presenter reads the model
  // and the top bar while it initializes.
  DailySupremeSpinWidgetView& Open() {
    const auto& lobby = views::ViewDefinitions::Lobby;
    _stage.Bundles().Add(lobby->LandscapeAssetPath, GrowTemplate<Lobby>());
    _lobby = &_stage.OpenView<Lobby>(lobby);
    return *_lobby->Widget;
  }

  views::ViewStage _stage;
  const std::shared_ptr<Spin> _model = Make<Spin>();
  const std::shared_ptr<Respin> _respin = Make<Respin>();
  const std::shared_ptr<Journey> _journey = Make<Journey>();
  const std::shared_ptr<Analytics> _analytics = Make<Analytics>();
  const std::shared_ptr<TopBar> _topBar = Make<TopBar>();
  Handle<Lobby> _lobby;
};

TEST_F(LobbyWidgetTest, OpensTheWheelAndTellsWhatIsDue) {
  _model->IsAvailable = true;
  auto& widget = Open();
  EXPECT_TRUE(widget.Root->IsActive() && widget.SpinReadyMarker->IsActive());
  EXPECT_FALSE(widget.DiamondsPanel->IsActive());
  widget.WidgetButton->Click();
  EXPECT_THAT(_analytics->Events, IsEmpty()) << "the top bar is switched off";
  _topBar->Enabled.Set(true);
  widget.WidgetButton->Click();
  EXPECT_THAT(_analytics->Events, ElementsAre("DailySpinOpenedByWidget", "open"));

  // The cooldown alone changes nothing on screen. The respin update refreshes just the diamonds
  // panel, so the marker stays until the feature's own event arrives.
  _model->IsCoolingDown = true;
  _respin->Left = 1;
  _respin->RespinUpdate(DailyRespinState::RespinAvailable);
  EXPECT_TRUE(widget.DiamondsPanel->IsActive());
  EXPECT_TRUE(widget.SpinReadyMarker->IsActive());
  _model->DailySpinAvailableUpdated(true);
  EXPECT_FALSE(widget.SpinReadyMarker->IsActive());
}

TEST_F(LobbyWidgetTest, StaysHiddenWithoutTheFeature) {
  auto& widget = Open();
  // Without the feature the presenter passes neither value on to the button, which is why it stays
  // interactable after the false.
  _topBar->Enabled.Set(true);
  _topBar->Enabled.Set(false);
  EXPECT_FALSE(widget.Root->IsActive());
  EXPECT_TRUE(widget.WidgetButton->Interactable) << "as in its template";
  _model->IsAvailable = true;
  _model->DailySpinAvailableUpdated(true);
  EXPECT_TRUE(widget.Root->IsActive());
}

TEST_F(LobbyWidgetTest, IntroducesTheRespinOnce) {
  const auto isIntroduced = [this] { return std::ranges::count(_journey->Calls, "AdvanceRespinTooltip") > 0; };
  _model->IsAvailable = true;
  _respin->Left = 1;
  // Switched off before opening, so that the later switch to true is a change the presenter hears
  // about.
  _respin->IsOn.Set(false);
  auto& widget = Open();
  EXPECT_THAT(_journey->Calls, ElementsAre("Startup"));
  _respin->IsAvailable = true;
  _respin->IsOn.Set(true);
  EXPECT_FALSE(isIntroduced()) << "the journey is completed";
  _respin->IsOn.Set(false);
  _journey->IsDue = true;
  // A respin update refreshes the panel but does not introduce the respin, even when the journey
  // is due. That takes the switch of the feature.
  _respin->RespinUpdate(DailyRespinState::RespinAvailable);
  EXPECT_FALSE(isIntroduced());
  _respin->IsOn.Set(true);
  EXPECT_TRUE(isIntroduced());
  EXPECT_TRUE(widget.IsTooltipShown());
  _stage.Wait(5);
  EXPECT_FALSE(widget.IsTooltipShown());
  // The top bar was off during the introduction, so the hint counts as covered. The first pass
  // shows it again and clears the flag; by the second nothing is covered, and the hint stays
  // hidden.
  for (const bool isFirst : {true, false}) {
    _topBar->Enabled.Set(true);
    EXPECT_EQ(widget.IsTooltipShown(), isFirst) << "a popup has covered it at first";
    _stage.Wait(5);
    _topBar->Enabled.Set(false);
  }

  // Once the lobby is closed, the same events must no longer lead to calls of the tutorial.
  _journey->Calls.clear();
  _stage.Views().CloseView(*_lobby);
  _stage.Wait(1);
  _respin->IsOn.Set(false);
  _model->DailySpinAvailableUpdated(true);
  _topBar->Enabled.Set(true);
  EXPECT_THAT(_journey->Calls, IsEmpty());
}

}  // namespace
}  // namespace qs::daily_spin
