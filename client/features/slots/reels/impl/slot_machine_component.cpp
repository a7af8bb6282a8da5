/*
 * Runs one controller per reel through a spin and reports when the awaited ones have come to rest.
 * PlaySpinAnimation marks the reels that take part, SetReelRewards splits the rewards by reel,
 * StopSpinAnimation arms a timer for each unblocked reel, and OnUpdate shows a reel's wins when
 * its stop animation ends. IsAwaited ties a finished stop to the current spin, so one left over
 * from an earlier spin shows nothing. Wins pile up on the views across spins, since here only Init
 * clears them.
 */
#include "client/features/slots/reels/slot_machine_component.h"

#include <algorithm>
#include <utility>

#include "base/log/log.h"
#include "client/core/utils/timing/timer.h"
#include "client/features/slots/reels/impl/reel_controller.h"
#include "client/features/slots/slot_machine_template_configuration.h"

template class qs::KnownComponent<qs::slots::SlotMachineComponent>;
template class qs::KnownComponent<qs::slots::SlotMachineWithSymbolsAsReelsComponent>;

namespace qs::slots {

void BaseSlotMachineComponent::SetConfiguration(
    std::shared_ptr<const app::SlotMachineTemplateConfiguration> configuration) {
  _templateConfiguration = std::move(configuration);
}

void BaseSlotMachineComponent::Init() {
  if (!_templateConfiguration) throw InvalidOperationException("The slot machine has no configuration.");
  CancelStops();
  _reels.clear();
  for (int id = 0; id < std::ssize(ReelRewardsViews); ++id) {
    // Shares ownership of the configuration while pointing at the reel's provider, so the
    // configuration lives as long as a controller keeps that pointer.
    const ReelLook look{{_templateConfiguration, &_templateConfiguration->ReelDataProviders[id].Original()},
                        _templateConfiguration->SpinningSymbolTemplate.Original()};
    _reels.push_back({CreateReelController(id, look)});
    ReelRewardsViews[id]->Clear();
  }
}

void BaseSlotMachineComponent::PlaySpinAnimation() {
  CancelStops();
  for (int id = 0; id < ReelCount(); ++id) {
    if (IsBlocked(id)) continue;
    _reels[id].IsAwaited = true;
    _reels[id].Controller->Run();
  }
}

void BaseSlotMachineComponent::SetPossibleRewards(const std::vector<ReelRewardData>& rewards) {
  for (Reel& reel : _reels) reel.Controller->EnableWinSymbols(rewards);
}

void BaseSlotMachineComponent::SetReelRewards(const std::vector<ReelRewardData>& rewards) {
  for (int id = 0; id < ReelCount(); ++id) {
    Reel& reel = _reels[id];
    reel.WinResult.clear();
    for (const ReelRewardData& reward : rewards) {
      if (reward.ReelId != id) continue;
      reel.WinResult.push_back(
          {.PositionOnReel = reward.PositionOnReel, .SymbolId = reward.RewardId, .RewardData = reward});
    }
    // A blocked reel keeps its result in WinResult without passing it on, so SkipAnimations can
    // still show its wins.
    if (!IsBlocked(id)) reel.Controller->SetWinResult(reel.WinResult);
  }
}

void BaseSlotMachineComponent::StopSpinAnimation(StopSpinAnimationPolicy policy,
                                                 const std::vector<float>& stopDelayDurations,
                                                 float defaultSequentialStopDelay) {
  const bool isCustom = policy == StopSpinAnimationPolicy::Custom;
  if (isCustom && stopDelayDurations.size() != _reels.size()) return Log::Error(this, "Provide delay durations");
  for (int id = 0; id < ReelCount(); ++id) {
    if (IsBlocked(id)) continue;
    // With a default of 0.1 the reels are told to stop after 0.1, 0.2 and 0.3 seconds, and a
    // blocked reel still uses up its turn.
    const float delay = isCustom ? stopDelayDurations[id] : (id + 1) * defaultSequentialStopDelay;
    _stopTimers.push_back(
        utils::SetTimeout(*this, [reel = _reels[id].Controller] { reel->InitiateStop(false); }, delay));
  }
}

void BaseSlotMachineComponent::SkipAnimations() {
  // Clearing IsAwaited first keeps OnUpdate from also showing these wins and raising the
  // completion event.
  CancelStops();
  for (Reel& reel : _reels) reel.Controller->InitiateStop(true);
  for (int id = 0; id < ReelCount(); ++id) ShowWins(id);
}

Vector3 BaseSlotMachineComponent::GetSlotPosition(int reelId, int elementId) const {
  const ReelRewardsView& view = *ReelRewardsViews[reelId];
  return view.Rect().ToWorld(view.GetSlotLocalPosition(elementId));
}

void BaseSlotMachineComponent::OnUpdate(float seconds) {
  bool hasAnyStopped = false;
  bool isAnyAwaited = false;
  for (int id = 0; id < ReelCount(); ++id) {
    Reel& reel = _reels[id];
    // Update comes first in the condition, so a reel moves even when it is not awaited, and the
    // flag is cleared only in the frame in which its stop ends.
    if (reel.Controller->Update(seconds) && std::exchange(reel.IsAwaited, false)) {
      hasAnyStopped = true;
      ShowWins(id);
    }
    // A reel that was blocked after its start does not hold up the completion.
    isAnyAwaited |= reel.IsAwaited && !IsBlocked(id);
  }
  // After the loop, because a listener may start the next spin.
  if (hasAnyStopped && !isAnyAwaited) ReelAnimationsCompleted();
}

bool BaseSlotMachineComponent::IsBlocked(int reelId) const { return std::ranges::count(_blockedReels, reelId) > 0; }

void BaseSlotMachineComponent::ShowWins(int reelId) {
  ReelRewardsViews[reelId]->ShowWinAdditively(_reels[reelId].WinResult,
                                              _templateConfiguration->ReelDataProviders[reelId].Original());
}

// A stop timer or a stop animation that outlived its spin would end the next one early.
void BaseSlotMachineComponent::CancelStops() {
  for (const auto& timer : std::exchange(_stopTimers, {})) timer->Destroy();
  for (Reel& reel : _reels) reel.IsAwaited = false;
}

// Init calls this once for each rewards view, so Rows needs an entry for each of them.
std::shared_ptr<IReelController> SlotMachineComponent::CreateReelController(int reelId, ReelLook look) {
  return std::make_shared<ReelController>(*Rows[reelId], look);
}

std::shared_ptr<IReelController> SlotMachineWithSymbolsAsReelsComponent::CreateReelController(int reelId,
                                                                                              ReelLook look) {
  return std::make_shared<ReelControllerWithSymbolsAsReels>(*Reels[reelId], look);
}

}  // namespace qs::slots
