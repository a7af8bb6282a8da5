/*
 * Swaps the bar between its usual points and the frenzy widget, and keeps the widget's timer
 * running. A frenzy that starts shows the widget at once, while one that ends starts a delayed
 * task. After the delay the task asks again whether the widget is wanted, through the same
 * UpdateWidget that runs on changes of the UI state. Ending the part cancels tasks that still
 * wait.
 */
#include <algorithm>

#include "client/core/app/time_manager.h"
#include "client/core/app/ui_state_model.h"
#include "client/features/missions/mission_extensions.h"
#include "client/features/missions/missions_model.h"
#include "client/features/topbar/ui/top_bar_part.h"
#include "client/features/wallet/wallets_model.h"
#include "client/features/zarnel/extra_tiers_frenzy_model.h"
#include "engine/waits.h"

namespace qs::topbar {
namespace {

using zarnel::IExtraTiersFrenzyModel;

constexpr double kFrenzyWidgetRemoveDelay = 5;

// Shows the frenzy widget instead of the points while a frenzy runs or its ticket is offered.
class Frenzy final : public TopBarPart {
  void Start() override {
    _uiState.State().OnChange += {this, [this](const auto&) { OnUiStateChanged(); }};
    _frenzy.IsFrenzyActive().Bind(Callback<bool>(this, &Frenzy::OnActiveChanged));
    _frenzy.HasFrenzyEnded().Bind(Callback<bool>(this, &Frenzy::OnEndedChanged), false);
    _time.TimeChanged += {this, &Frenzy::OnTimeChanged};
    // The redesigned bar is left out, so CountMissionsPoints runs for the older design alone.
    if (!View().IsRedesignEnabled()) _missions.ObjectivesCompleted += {this, &Frenzy::CountMissionsPoints};
  }
  void End() override {
    // A waiting SwitchBackLater would otherwise go on to use the view after the part has ended.
    _cancellation.Cancel();
    TopBarPart::End();
  }

  bool IsActive() const { return _frenzy.IsFrenzyActive().Value(); }

  // Needs all three: a known UI state, the frenzy intro as its location and an available ticket.
  bool IsTicketOffered() const {
    const auto state = _uiState.State().Value();
    return state && state->Location == app::UIState::FrenzyIntro && _frenzy.IsTicketAvailable();
  }
  void UpdateWidget() { View().SetWidget(IsActive() || IsTicketOffered()); }

  // While the player has not been told of an earlier frenzy's end, OnEndedChanged does not hear of this one's.
  void OnActiveChanged(bool isActive) {
    if (isActive) return View().SetWidget(true);
    // The flag is already true here, so it won't change and OnEndedChanged won't start the delay.
    if (_frenzy.HasFrenzyEnded().Value()) Spawn(SwitchBackLater());
  }

  void OnEndedChanged(bool hasEnded) {
    View().SetShowFrenzyEndBadge(hasEnded);
    if (hasEnded) Spawn(SwitchBackLater());
  }

  Task<> SwitchBackLater() {
    co_await Delay(TimeSpan::FromSeconds(kFrenzyWidgetRemoveDelay), _cancellation.Token());
    // Asks again instead of hiding the widget: if a new frenzy starts 3 seconds into the 5, the
    // widget stays.
    UpdateWidget();
  }

  void OnUiStateChanged() {
    UpdateWidget();
    View().SetHighlightWidget(IsTicketOffered());
    // An offered ticket gets its time here, on changes of the UI state, because OnTimeChanged
    // returns early unless a frenzy is active.
    if (IsTicketOffered()) View().SetWidgetTimer(_frenzy.FrenzyTicketDuration());
  }

  void OnTimeChanged(float) {
    if (!IsActive()) return;
    const TimeSpan left = _frenzy.FrenzyTicketDuration();
    // Zero is still shown. A negative rest is skipped, so the timer keeps its last value.
    if (left >= TimeSpan()) View().SetWidgetTimer(left);
  }

  // They would fly from the widget, which the usual bar doesn't have.
  void CountMissionsPoints(const missions::ObjectiveList& completed) {
    const auto isOfFrenzy = [mission = _frenzy.FrenzyMission()](const auto& each) {
      return missions::MissionExtensions::GetObjectiveById(mission, each->InstanceId) != nullptr;
    };
    // One matching objective is enough, since the call brings the whole Zarnel display balance up
    // to date.
    if (std::ranges::any_of(completed, isOfFrenzy)) _wallets.SynchroniseDisplayBalance(wallet::CurrencyType::Zarnel);
  }

  CancellationSource _cancellation;
  IExtraTiersFrenzyModel& _frenzy = Inject<IExtraTiersFrenzyModel>();
  app::IUIStateModel& _uiState = Inject<app::IUIStateModel>();
  app::ITimeManager& _time = Inject<app::ITimeManager>();
  missions::IMissionsModel& _missions = Inject<missions::IMissionsModel>();
  wallet::IWalletsModel& _wallets = Inject<wallet::IWalletsModel>();
};

}  // namespace

void AddFrenzy(TopBarParts& parts) { parts.Add<Frenzy>(); }

}  // namespace qs::topbar
