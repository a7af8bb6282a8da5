/*
 * Works out which ranks the widget shows and animates the progress between them. The presenter
 * marks an unlocked level first, then chooses the ranks and configures the view, which derives its
 * texts from both. After a level-up it starts from the previous amount and keeps the full text
 * ready for the overflow animation. The button stays disabled and the spinner visible until the
 * presenter has a result.
 */
#include "client/features/starscapes/ranks/ui/starscapes_rank_widget_view.h"

#include <algorithm>

#include "api/battle_passes/records.h"
#include "base/format.h"
#include "client/features/seasons/battle_passes/battle_pass.h"

// The explicit instantiation brings the members of KnownComponent for this view into being here,
// without other code having to use them.
template class qs::KnownComponent<qs::starscapes::StarscapesRankWidgetView>;

namespace qs::starscapes {
namespace {

constexpr AnimatorHash kIsOn = "IsOn";
constexpr AnimatorHash kIsOverflow = "IsOverflow";
constexpr const char* kOverflowStarted = "OverflowStarted";

// The initialiser runs at static initialisation, and the constant exists only to trigger it. It
// ties setting IsOverflow to true to the event that the view listens for.
const bool kOverflowsWithoutArt = [] {
  AnimatorScript::Add(AnimatorStimulus::Bool(kIsOverflow, true), kOverflowStarted);
  return true;
}();

// Searches by the level number, not by position, and returns null if the pass has no such level.
std::shared_ptr<const seasons::BattlePassLevel> FindLevel(const seasons::BattlePass& pass, int level) {
  const auto found = std::ranges::find(pass.Levels, level, &seasons::BattlePassLevel::Level);
  return found == pass.Levels.end() ? nullptr : *found;
}

}  // namespace

// With CurrentLevel 3 the widget shows 3 and then 4. On a level-up it shows 2 and then 3, so that
// the step can be played. If there is no level 4, Next is null and Current is 2. Current can be
// null as well, which the caller has to check.
ShownRanks ChooseShownRanks(const seasons::BattlePass& pass, bool isRankLevelUp) {
  const int level = pass.CurrentLevel;
  const auto next = FindLevel(pass, isRankLevelUp ? level : level + 1);
  return {FindLevel(pass, isRankLevelUp || !next ? level - 1 : level), next};
}

// With a target of 100 and a current amount of 40, the text is "40/100" and the second one is
// empty. If a level is unlocked and the previous amount was 80, it is "80/100", followed by
// "100/100". Without a next rank both are full. Current must not be null if Next is.
RankProgressTexts RankProgressOf(const seasons::BattlePass& pass, const ShownRanks& ranks, bool isLevelUnlocked) {
  const int target = (ranks.Next ? ranks.Next : ranks.Current)->CompleteAmount;
  const std::string full = Format("{0}/{0}", target);
  if (!ranks.Next) return {full, full};
  if (!isLevelUnlocked) return {Format("{0}/{1}", pass.CurrentAmount, target), ""};
  return {Format("{0}/{1}", pass.PreviousAmount, target), full};
}

void StarscapesRankWidgetView::Initialize() {
  _progressSpinnerContainer->SetActive(true);
  _widgetAnimator->AddListener(kOverflowStarted, {this, &StarscapesRankWidgetView::OnOverflowStarted});
  // The button is optional, so setup that does not concern it has to stay above this return.
  if (!_ranksButton) return;
  _ranksButton->Clicked += {this, [this] { RanksButtonClicked(); }};
  _ranksButton->Interactable = false;
}

void StarscapesRankWidgetView::Configure(const ShownRanks& ranks, const seasons::BattlePass& pass,
                                         const TemplateRef<GameObject>& badge) {
  // Uses _isLevelUnlocked, so CompleteLevel must have run before.
  const RankProgressTexts progress = RankProgressOf(pass, ranks, _isLevelUnlocked);
  SetRanksButtonActive(true);
  _nameText->SetText(ranks.Current->Name);
  _progressText->SetText(progress.Shown);
  _unlockedProgressText = progress.Unlocked;
  // The notification widget is looked up inside the new badge. A badge without one leaves it
  // empty, which UpdateUncollectedRewards allows for.
  _badgeNotification = badge.Create(&_badgeTransform->Owner()).GetInChildren<BadgeNotificationWidget>(Search::All);
  // Raised only now that the badge exists, because the level-up popup starts its animation on this
  // event.
  RankWidgetLoaded();
  // Level 0 leaves the widget in its off state.
  _widgetAnimator->SetBool(kIsOn, ranks.Current->Level > 0);
  // The overflow plays after an unlock, and also when there is no further rank to progress to.
  _widgetAnimator->SetBool(kIsOverflow, !ranks.Next || _isLevelUnlocked);
}

void StarscapesRankWidgetView::UpdateUncollectedRewards(int count) {
  if (_shouldShowNotification && _badgeNotification) _badgeNotification->UpdateBadgeNotification(count > 0);
}

void StarscapesRankWidgetView::SetRanksButtonActive(bool isActive) {
  // The spinner goes in either case, because loading is over even if the button stays disabled.
  _progressSpinnerContainer->SetActive(false);
  if (_ranksButton) _ranksButton->Interactable = isActive;
}

void StarscapesRankWidgetView::CompleteLevel(const seasons::BattlePass& pass) {
  // One unlocked tier is enough, and a pass without tiers gives false. Each call overwrites the
  // earlier state.
  _isLevelUnlocked = std::ranges::any_of(
      pass.Tiers, [](const auto& each) { return each->Status == api::battle_passes::BattlePassTierStatus::Unlocked; });
}

}  // namespace qs::starscapes
