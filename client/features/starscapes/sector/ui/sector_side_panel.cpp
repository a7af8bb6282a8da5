/*
 * Drives a panel through animator triggers and flags, and switches its content between loading, an
 * error and a constellation. Open and Close move the panel and keep its state in _isOpen, while
 * the methods that show content leave that state alone. InteractionResumed is raised when the
 * animator sends the resume event.
 */
#include "client/features/starscapes/sector/ui/sector_side_panel.h"

#include <utility>

namespace qs::starscapes {
namespace {

constexpr const char* kResumeInteraction = "ResumeInteraction";

// Ties the resume event to the In and Out triggers during static initialization; Update gets none.
const bool kPanelMovesWithoutArt = [] {
  for (const char* each : {"In", "Out"}) AnimatorScript::Add(AnimatorStimulus::Trigger(each), kResumeInteraction);
  return true;
}();

}  // namespace

void SectorSidePanel::OnCreated() {
  _animator->AddListener(kResumeInteraction, {this, [this] { InteractionResumed(); }});
}

// The exchange returns the former state, so the first call sends In, and another one without a
// Close between them sends Update.
void SectorSidePanel::Open() { _animator->SetTrigger(std::exchange(_isOpen, true) ? "Update" : "In"); }

void SectorSidePanel::Close() {
  // Closing a closed panel sends no trigger.
  if (std::exchange(_isOpen, false)) _animator->SetTrigger("Out");
}

void SectorSidePanel::ShowLoading() {
  _animator->SetBool("IsLoading", false);  // begins the animation again
  _animator->SetBool("IsLoading", true);
  _constellationLoader->ShowLoadingState();
}

void SectorSidePanel::ShowConstellationLoading(const Constellation& constellation) {
  // Takes away the error of an earlier try. The extensions then get the constellation before its
  // configuration has arrived.
  ShowConstellationOrError(/*isError=*/false);
  for (const auto& each : _extensions) each->UpdateConstellation(constellation);
}

void SectorSidePanel::ShowLoadingError() {
  _animator->SetBool("IsLoading", false);
  ShowConstellationOrError(/*isError=*/true);
  _inProgressFooter->SetActive(false);
}

void SectorSidePanel::Show(const Constellation& constellation,
                           const std::shared_ptr<StarscapesConstellationConfiguration>& configuration,
                           ConstellationItemStatus status) {
  const bool isComplete = status == ConstellationItemStatus::Complete;
  const bool isAvailable = status == ConstellationItemStatus::Available;
  const bool isLocked = status == ConstellationItemStatus::Locked;
  // A locked constellation that hides its rewards gets the hidden rewards header in place of the
  // currency header. One with the status Hidden gets no header and no footer.
  const bool hidesRewards = isLocked && constellation.HideRewards();
  _name->SetText(constellation.Name());
  _completedFooter->SetActive(isComplete);
  _inProgressFooter->SetActive(isAvailable);
  _lockedFooter->SetActive(isLocked);
  _progressBarHeader->SetActive(isAvailable);
  _hiddenRewardsHeader->SetActive(hidesRewards);
  _currencyHeader->SetActive(status != ConstellationItemStatus::Hidden && !hidesRewards);
  ShowConstellationOrError(/*isError=*/false);
  _constellationLoader->ShowConstellation(constellation, configuration, status);
  // Loading ends last, when the new content is already in place.
  _animator->SetBool("IsLoading", false);
}

void SectorSidePanel::ShowConstellationOrError(bool isError) {
  _animator->SetBool("IsFailed", isError);
  // Just one of the two is active, and IsFailed always agrees with them.
  _constellationLoader->Owner().SetActive(!isError);
  _errorContainer->SetActive(isError);
}

}  // namespace qs::starscapes
