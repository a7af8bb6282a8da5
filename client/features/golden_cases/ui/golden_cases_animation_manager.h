/*
 * Offers the board's movements under a name for each and forwards nearly all of them to a
 * GoldenCaseItem method through All. Initialize has to hand over the cases before such a movement
 * is called, since All reads them through a pointer that starts as null. The shuffle and the
 * background use animators of their own and do not need the cases.
 */
#pragma once

#include <memory>

#include "client/features/golden_cases/ui/golden_case_item.h"

namespace qs::golden_cases {

// Moves the cases of the board together. Each movement ends when all of them have ended.
class GoldenCasesAnimationManager final : public Component {
 public:
  Ref<Animator> ShuffleAnimator{"_shuffleAnimator"};
  Ref<Animator> BackgroundAnimator{"_backgroundAnimator"};

  // Keeps the address and not a copy, so the list must outlive this component and must not be a
  // temporary.
  void Initialize(const RefList<GoldenCaseItem>& cases) { _cases = &cases; }

  Task<> ShuffleCases(CancellationToken token);
  Task<> CloseAllCases(CancellationToken token) { return All(&GoldenCaseItem::CloseCase, token); }
  // Takes the id from the case's data, not its position on the board.
  Task<> FadeAllCases(int selectedId, CancellationToken token) {
    return All(&GoldenCaseItem::FadeCase, selectedId, token);
  }
  Task<> OpenAllCases(CancellationToken token) { return All(&GoldenCaseItem::OpenCase, token); }
  Task<> ShowAllCasesForSelection(CancellationToken token) {
    return All(&GoldenCaseItem::ShowClosedCaseForSelection, token);
  }
  Task<> ReInitCases(CancellationToken token) { return All(&GoldenCaseItem::ReInitCase, token); }
  Task<> RevealCasesForRefill(int selectedId, CancellationToken token) {
    return All(&GoldenCaseItem::RevealCaseForRefill, selectedId, token);
  }
  Task<> RestartRound(CancellationToken token) { return All(&GoldenCaseItem::StartNewRound, token); }
  // Not awaited by anybody.
  void AnimateBackground() { BackgroundAnimator->SetTrigger("StartBackgroundAnimation"); }

 private:
  void OnCreated() override;

  Task<> All(Task<> (GoldenCaseItem::*movement)(CancellationToken), CancellationToken token);
  Task<> All(Task<> (GoldenCaseItem::*movement)(bool isSelected, CancellationToken), int selectedId,
             CancellationToken token);

  const RefList<GoldenCaseItem>* _cases = nullptr;  // the screen's, which owns this component too
  std::shared_ptr<views::TransitionAnimationUtility> _shuffle;
};

}  // namespace qs::golden_cases
