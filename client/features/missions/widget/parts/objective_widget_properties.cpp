/*
 * Fills the parts of the mission widget with the data of an objective. Rewards become a formatted
 * amount inside a translated text, and progress becomes a bar, in one part together with a
 * percentage. The helpers at the top handle missing rewards and unusable progress, so that the
 * parts share the same rules.
 */
#include "client/features/missions/widget/parts/objective_widget_properties.h"

#include <algorithm>
#include <cmath>

#include "api/shared/records.h"
#include "base/format.h"
#include "client/core/utils/currency_format_util.h"
#include "client/core/utils/percentage_utils.h"
#include "client/features/missions/mission_extensions.h"
#include "client/features/missions/missions_utils.h"
#include "client/features/rewards/reward_extensions.h"

// An explicit instantiation also creates the static members of the template, which merely deriving
// from it would not.
template class qs::KnownComponent<qs::missions::MissionLockedWidgetProperties>;

namespace qs::missions {
namespace {

using rewards::RewardExtensions;

// Empty for a reward that has no amount, such as a box of cards.
std::string Describe(const std::shared_ptr<rewards::IReward>& reward) {
  const auto* orbs = dynamic_cast<const api::shared::IRewardPackReward*>(reward.get());
  if (orbs && orbs->Value) {
    // An amount of 0 or less is shown as 1.
    const std::int64_t count = std::max(orbs->Value->Amount, 1);
    return utils::CurrencyFormatUtil::Format(count, effects::CollectionItemType::RewardPack, true, false);
  }
  const std::int64_t amount = RewardExtensions::GetAmount(reward);
  // A negative amount means that there is none to show; 0 is still formatted.
  if (amount < 0) return "";
  return utils::CurrencyFormatUtil::Format(amount, RewardExtensions::GetRewardTypeIcon(reward), true, false);
}

void ShowFirstReward(widgets::Localizable& text, const std::shared_ptr<const Objective>& objective) {
  // Leaves the text as it was, so a part that is used again keeps its former reward.
  if (!objective || objective->Rewards.empty()) return;
  text.Translate(text.TranslationKey, {Describe(objective->Rewards.front())});
}

// An objective whose goal is 0 has no progress that a bar could show.
float ProgressOf(const std::shared_ptr<const Objective>& objective) {
  const float progress = MissionExtensions::CalculateMissionItemProgress(objective);
  // Replaces just infinities and NaN. A value above 1 is passed on unchanged.
  return std::isfinite(progress) ? progress : 0;
}

}  // namespace

void AllMissionsWidgetProperties::UpdateView(int allObjectives, int completedObjectives) {
  // The text has the opposite order to the parameters: UpdateView(5, 2) shows "2/5".
  ObjectivesCompletedText->SetText(Format("{0}/{1}", completedObjectives, allObjectives));
}

void NewMissionAvailableWidgetProperties::UpdateView(const std::shared_ptr<const Objective>& objective) {
  ShowFirstReward(*Reward, objective);
}

void MissionCompletedWidgetProperties::UpdateView(const std::shared_ptr<const Objective>& objective) {
  ShowFirstReward(*Reward, objective);
}

void ObjectiveProgressWidgetProperties::UpdateView(const std::shared_ptr<const Objective>& objective) {
  const float progress = ProgressOf(objective);
  // The objective must not be null here, unlike in the parts that show a reward.
  ObjectiveDetail->Translate(objective->Name);
  Progress->SetText(utils::FloatExtensions::AsPercentage(progress));
  ProgressBar->SetProgress(progress);
}

void ObjectiveProgressWidgetProperties::SetBetLocked(const std::shared_ptr<const Objective>& objective) {
  // Works on the text that UpdateView fills with the objective's name, so the order of the two
  // calls matters.
  MissionsUtils::SetBetElegilityLevels(objective, *ObjectiveDetail);
}

void PreRequisiteObjectiveProgressProperties::UpdateView(const std::shared_ptr<const Objective>& objective) {
  ProgressBar->SetProgress(ProgressOf(objective));
  ObjectiveDetail->Translate(objective->Name);
}

}  // namespace qs::missions
