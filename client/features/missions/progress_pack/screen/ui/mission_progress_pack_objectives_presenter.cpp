/*
 * Shows the pack's objectives and carries out the claim of their rewards. Each update of the pack
 * pairs every objective's token with its rewards and hands new view models to the subview. A claim
 * runs as a coroutine: it trades the token through the model, marks the view model as claimed and
 * opens the popup with the granted rewards. _isUpperPopupOpen links the two paths, as an update
 * that arrives during a claim or under a popup must rebuild the list without scrolling it.
 */
#include "client/features/missions/progress_pack/screen/ui/mission_progress_pack_objectives_presenter.h"

#include <utility>

#include "api/shared/records.h"
#include "base/enum_name.h"
#include "base/format.h"
#include "base/scope_guard.h"
#include "client/core/errors/error_catalogue.h"
#include "client/core/errors/error_reporter.h"
#include "client/features/missions/mission.h"
#include "client/features/missions/progress_pack/mission_progress_pack_analytics_model.h"
#include "client/features/missions/progress_pack/mission_progress_pack_payloads.h"
#include "client/features/missions/progress_pack/progress_pack_tokens.h"
#include "client/gui/views/loading_process.h"
#include "client/gui/views/payload.h"
#include "client/gui/views/quellstar_view_manager.h"
#include "client/gui/views/view_definitions.h"

namespace qs::missions {
namespace {

using errors::MissionProgressPackError;
using Rewards = rewards::TypedGroupedRewards::List;

// Uses the first id if the objective has several, and the invalid id if it has none.
std::int64_t GetObjectiveAllocatedItemId(const Objective& objective) {
  const auto ids = ProgressPackTokens::IdsOf(objective);
  return ids.empty() ? MissionProgressPackObjectivesPresenter::InvalidAllocatedItemId : ids.front();
}

// Rewards with equal keys share a panel. Packs are told apart by asset and currencies by type; a
// reward of another kind, or one without a value, falls back to the name of its reward type.
std::string KeyOf(const std::shared_ptr<rewards::IReward>& reward) {
  if (const auto pack = std::dynamic_pointer_cast<api::shared::IRewardPackReward>(reward); pack && pack->Value) {
    return pack->Value->AssetId;
  }
  if (const auto currency = std::dynamic_pointer_cast<api::shared::ICurrencyReward>(reward);
      currency && currency->Value) {
    return currency->Value->Type;
  }
  return EnumName(rewards::TypeOf(reward));
}

// Coins, a gold pack and more coins give two groups: one with both coin rewards, one with the
// pack. A group is created only for a reward that goes into it, so none is empty, which the tiles
// rely on.
std::vector<rewards::TypedGroupedRewards> GetGroupedRewards(const Rewards& rewards) {
  OrderedMap<std::string, std::shared_ptr<Rewards>> groups;
  for (const auto& each : rewards) {
    auto& group = groups[KeyOf(each)];
    if (!group) group = std::make_shared<Rewards>();
    group->push_back(each);
  }
  std::vector<rewards::TypedGroupedRewards> grouped;
  for (const auto& [key, group] : groups) grouped.emplace_back(key, group);
  return grouped;
}

}  // namespace

void MissionProgressPackObjectivesPresenter::Initialize() {
  View().ObjectiveRewardClaimed += {this, &MissionProgressPackObjectivesPresenter::OnObjectiveRewardClaimed};
  View().ObjectiveLockedButtonClicked += {this, &MissionProgressPackObjectivesPresenter::OnLockedObjectiveClicked};
  View().UpperPopupClosed += {this, &MissionProgressPackObjectivesPresenter::OnUpperPopupClosed};
  View().UpperPopupOpened += {this, &MissionProgressPackObjectivesPresenter::OnUpperPopupOpened};
  // Fills the list at once, since the event below only reports later changes.
  UpdateProgressPackObjectives();
  _pack.ProgressPackUpdated += {this, &MissionProgressPackObjectivesPresenter::UpdateProgressPackObjectives};
}

void MissionProgressPackObjectivesPresenter::UpdateProgressPackObjectives() {
  // Without a valid pack the list stays as it is; closing the screen is left to the main
  // presenter.
  if (!_pack.HasValidProgressPack()) return;
  if (_pack.IsProgressPackCompleted()) return View().ShowAllRewardsCollected();

  const auto rewardsByToken = _pack.GetRewardsForTradedMissionObjectives();
  // Fixed in each view model, so a payment shows on the tiles only when this method builds new
  // ones.
  const bool isUnlocked = _pack.HasPaidForProgressPack();
  std::vector<ViewModel> objectives;
  for (const auto& each : _pack.CurrentProgressPack()->Objectives) {
    const std::int64_t token = GetObjectiveAllocatedItemId(*each);
    const auto found = rewardsByToken.find(token);
    // Tested before the lookup's result, because a missing token would also find no rewards and
    // would be reported with the wrong message. Either way only this objective is left out, and
    // the others are still listed.
    if (token == InvalidAllocatedItemId) {
      ReportMisconfiguration(Format(NoAllocatedItemFoundErrorMessage, each->InstanceId, each->TemplateId));
    } else if (found == rewardsByToken.end()) {
      ReportMisconfiguration(Format(NoRewardFoundErrorMessage, token));
    } else {
      objectives.push_back(std::make_shared<MissionProgressPackObjectiveViewModel>(
          each, GetGroupedRewards(found->second), token, isUnlocked, _pack.HasMissionObjectiveAllocatedItem(token)));
    }
  }
  // Passing the flag keeps the list from scrolling under an open popup; OnUpperPopupClosed scrolls
  // later.
  View().ConfigureObjectiveListItems(objectives, _isUpperPopupOpen);
}

// Reported as silent: the player can go on with the remaining objectives.
void MissionProgressPackObjectivesPresenter::ReportMisconfiguration(const std::string& message) {
  _errorReporter.ReportNewRelicHandledException(
      MissionProgressPackError::ProgressPackMissionObjectiveError().CloneWithException(
          std::make_exception_ptr(Exception(message))),
      errors::ErrorSeverity::Silent);
}

void MissionProgressPackObjectivesPresenter::OnLockedObjectiveClicked(std::int64_t templateId) {
  _analytics.LogProgressPackClaimIntentClick(templateId);
}

void MissionProgressPackObjectivesPresenter::OnObjectiveRewardClaimed(const ViewModel& objective) {
  // The pack can end while its screen is open.
  const bool isLast =
      _pack.CurrentProgressPack() && _pack.IsLastRemainingObjectiveRewardToCollect(objective->AllocatedItemId);
  // Logged before the trade starts, so isLast describes the pack as it was at the click.
  _analytics.LogProgressPackClaimRewardClick(objective->MissionObjective->TemplateId, isLast);
  Spawn(TradeAllocatedItemInObjective(objective));
}

// Takes the view model by value, so the coroutine keeps it alive even if the list is rebuilt
// during the wait.
Task<> MissionProgressPackObjectivesPresenter::TradeAllocatedItemInObjective(ViewModel objective) {
  // Set before the first wait, because the trade can update the pack before the popup is there.
  _isUpperPopupOpen = true;
  const views::LoadingProcess loading(_interactions, false);  // nothing else may be claimed meanwhile
  // Covers success, failure and cancellation alike. The subview switched the panel on before it
  // raised the claim, and the view may be gone by now.
  const ScopeGuard hidePanel([this] {
    if (HasView()) View().SetLoadingPanelActive(false);
  });
  try {
    auto granted = co_await _pack.TradeObjectiveAllocatedItemForRewards({objective->AllocatedItemId}, Token());
    // Switches the tile to claimed before the popup covers it. The flag stays set on this path
    // until the popup's OnCompleted clears it.
    objective->SetClaimed();
    _viewManager.OpenView(views::ViewDefinitions::MissionProgressPackUncollectedRewardsPopup,
                          {.Payload = views::Payload(MissionProgressPackUncollectedRewardsPayload{
                               .Rewards = std::move(granted),
                               .OnCompleted = Action{this, &MissionProgressPackObjectivesPresenter::OnUpperPopupClosed},
                           })});
  } catch (const OperationCancelledException&) {
    OnUpperPopupClosed();  // the model finishes the claim without this screen
  } catch (...) {
    // No rewards popup will open, so the flag has to be cleared here. The error's callback then
    // closes the screen.
    OnUpperPopupClosed();
    _errorReporter.Report(
        MissionProgressPackError::ProgressPackMissionObjectiveError().CloneWithException(std::current_exception()),
        {this, &MissionProgressPackObjectivesPresenter::CloseProgressPackView});
  }
}

void MissionProgressPackObjectivesPresenter::OnUpperPopupClosed() {
  _isUpperPopupOpen = false;
  // The claim can end after the view is gone, so the view is checked first.
  if (HasView()) View().ScrollToFirstCompletedItem();
}

void MissionProgressPackObjectivesPresenter::CloseProgressPackView() {
  if (HasView()) View().InitiateCloseProgressPackView();
}

}  // namespace qs::missions
