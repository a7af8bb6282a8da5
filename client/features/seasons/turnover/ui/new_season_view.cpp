/*
 * Draws the two pages of the season change, the previous season and the new one, and plays their
 * animations. SetPreviousSeasonInfo and SetNewSeasonInfo fill a page and hide the other. Clicks,
 * flights of points and the reset animation are passed on as events, and the presenter answers by
 * switching buttons or calling back. SetNewSeasonInfo has to come before the calls that report a
 * collected head start, because it remembers the items that they animate. Delayed steps of the
 * reset first test whether the previous page is still active.
 */
#include "client/features/seasons/turnover/ui/new_season_view.h"

#include <algorithm>
#include <utility>

#include "api/shared/records.h"
#include "client/core/localisation/localization_manager.h"
#include "client/core/utils/currency_format_util.h"
#include "client/core/utils/engine/application_facade.h"
#include "client/core/utils/timing/timer.h"
#include "client/features/rewards/reward_extensions.h"
#include "client/features/seasons/season_info.h"
#include "client/features/seasons/turnover/ui/new_season_rules.h"
#include "client/features/seasons/turnover/ui/season_badge.h"
#include "engine/engine.h"
#include "engine/motion/value_tween.h"
#include "engine/scene/game_object.h"

namespace qs::seasons {

using effects::CollectionItemType;

namespace {

constexpr float kStrikeDelay = 1;
constexpr float kCountUpSeconds = 2;

std::string WithIcon(std::int64_t amount, CollectionItemType type) {
  return utils::CurrencyFormatUtil::Format(amount, type, false, false);
}

std::string DayAndMonth(DateTime date) {
  const auto& texts = *utils::ApplicationFacade::Instance().LocalizationManager;
  // For 2 March the key ends in 3, and the result is "2 " followed by the translated month.
  return Format("{0} {1}", date.Day(), texts.Translate(Format("COMPONENT:MONTH_S_{0}", date.Month())));
}

// The button stays off until the presenter switches it on again.
void Press(Button& button, const Event<>& event) {
  button.Interactable = false;
  event();
}

}  // namespace

void NewSeasonView::Initialize() {
  BaseClosableView::Initialize();
  NewSeason->ContinueButton->Clicked += {this, [this] { Press(*NewSeason->ContinueButton, ContinueClicked); }};
  NewSeason->MissionsButton->Clicked += {this, [this] { Press(*NewSeason->MissionsButton, MissionsClicked); }};
  PreviousSeason->ContinueButton->Clicked += {this, [this] { NextSeasonClicked(); }};
}

void NewSeasonView::OnCloseButtonClick() { Press(*CloseButton, CloseClicked); }

// The logo may come before or after the new season's data, so both paths call ShowTiersOnLogo,
// which does nothing until a logo exists.
void NewSeasonView::InstantiateLogo(const GameObject& logo, int tiersCount) {
  _logo = &Instantiate(logo, NewSeason->LogoContainer.Get());
  _newSeasonTiersCount = tiersCount;
  ShowTiersOnLogo();
}

void NewSeasonView::ShowTiersOnLogo() {
  if (!_logo) return;
  if (auto* animator = _logo->GetInChildren<Animator>(Search::All)) {
    animator->SetInteger(TiersNumber, _newSeasonTiersCount);
  }
}

// The season data must be present, as it is dereferenced at once. The points start at 0 because
// CountUp raises them later. Without a texture getter the images get null.
void NewSeasonView::SetPreviousSeasonInfo(const SeasonInfo& previous, const TextureGetter& textureOf) {
  const api::shared::ISeason& season = *previous.SeasonData;
  NewSeason->Container->SetActive(false);
  PreviousSeason->Container->SetActive(true);
  PreviousSeason->Image->SetCachedTexture(textureOf ? textureOf(season.Image) : nullptr);
  PreviousSeason->DurationText->SetText(DayAndMonth(season.StartTime) + " - " + DayAndMonth(season.EndTime));
  ShowCollectedPoints(0);
  PreviousSeason->BiggestWinText->SetText(WithIcon(previous.BiggestWin, CollectionItemType::Coins));
  PreviousSeason->ZarnelRewardsCountText->SetText(std::to_string(previous.ZarnelRewardsCount));
  PreviousSeason->ObjectivesCompletedText->SetText(std::to_string(previous.ObjectivesCompleted));
  ShowBadges(previous, textureOf);
}

void NewSeasonView::ShowBadges(const SeasonInfo& previous, const TextureGetter& textureOf) {
  const auto& slots = PreviousSeason->Badges;
  const BadgeList badges = BadgesForSlots(previous.Badges, slots.size());
  for (std::size_t i = 0; i < slots.size(); ++i) {
    slots[i]->Owner().SetActive(badges[i] != nullptr);
    if (badges[i]) slots[i]->SetCachedTexture(textureOf ? textureOf(badges[i]->Url) : nullptr);
  }
  // The last slot is the one for the latest badge. Without slots, size() - 1 would wrap around to
  // a huge index.
  if (slots.empty()) return;
  if (auto* latest = slots[slots.size() - 1]->Owner().Get<SeasonBadge>()) latest->Highlight();
}

// The pages are swapped before the check, so a season without tiers still gets its page, just
// without items. Challenge points are not shown then either.
void NewSeasonView::SetNewSeasonInfo(std::shared_ptr<api::shared::ISeason> season,
                                     const std::shared_ptr<api::shared::IUncollectedReward>& challengeReward,
                                     bool showsChallengeReward, std::int64_t collectedHeadStart) {
  _currentSeason = std::move(season);
  _collectedHeadstartBonus = collectedHeadStart;
  PreviousSeason->Container->SetActive(false);
  NewSeason->Container->SetActive(true);
  ShowTiersOnLogo();
  if (!_currentSeason || _currentSeason->HeadstartConfiguration.empty()) return;

  const auto& tiers = _currentSeason->HeadstartConfiguration;
  Vector4 padding = NewSeason->HeadstartLayoutGroup->Padding;
  padding.Z = static_cast<float>(showsChallengeReward ? *NewSeason->RightOffsetWithSeasonalChallenges
                                                      : *NewSeason->RightOffsetWithoutSeasonalChallenges);
  NewSeason->HeadstartLayoutGroup->Padding = padding;
  NewSeason->ScrollView->Horizontal = tiers.size() > MaximumHeadstartRewardsWithoutScroll;
  const float width = showsChallengeReward ? NewSeason->HeadStartWidthWithSeasonalChallenges
                                           : NewSeason->HeadStartWidthWithoutSeasonalChallenges;
  for (const auto& tier : tiers) {
    auto& item = AddItem(NewSeason->HeadStartBonusPossibleWinTemplate, *NewSeason->HeadStartBonusPossibleWins,
                         tier->ZarnelAmount);
    item.Rect().SetSizeDelta({width, item.Rect().SizeDelta().Y});
    item.SetTierName(tier->TierName);
    // The amount identifies the tier. Of tiers with 100 and 250, a head start of 250 marks the
    // second; 0 marks neither, and the later animation is skipped.
    if (tier->ZarnelAmount == _collectedHeadstartBonus) _headStartRewardView = &item;
  }

  if (!showsChallengeReward) return;
  const std::int64_t bonus =
      challengeReward && challengeReward->Item ? rewards::RewardExtensions::GetAmount(challengeReward->Item) : 0;
  auto& item =
      AddItem(NewSeason->SeasonalChallengeHeadStartBonusTemplate, *NewSeason->SeasonalChallengePossibleWins, bonus);
  // Without a reward the item still appears, with 0, but it is not remembered and so not animated.
  if (bonus > 0) _headStartSeasonalChallengeRewardView = &item;
}

HeadStartBonusPossibleWinView& NewSeasonView::AddItem(const TemplateRef<HeadStartBonusPossibleWinView>& itemTemplate,
                                                      widgets::BaseContainer& container, std::int64_t points) {
  auto& item = itemTemplate.Create(&container.Owner());
  item.Owner().SetActive(true);
  item.SetRewardText(WithIcon(points, CollectionItemType::Zarnel));
  container.PutItem(item);
  return item;
}

// The continue button of the previous season's page is left out, so the player can move on while
// these are off.
void NewSeasonView::UpdateButtonsInteractiveState(bool areInteractive) {
  CloseButton->Interactable = areInteractive;
  NewSeason->MissionsButton->Interactable = areInteractive;
  NewSeason->ContinueButton->Interactable = areInteractive;
}

// With a head start the continue button alone is shown; without one, the close and missions
// buttons.
void NewSeasonView::UpdateButtonsActiveState(bool hasHeadStart) {
  CloseButton->Owner().SetActive(!hasHeadStart);
  NewSeason->MissionsButton->Owner().SetActive(!hasHeadStart);
  NewSeason->ContinueButton->Owner().SetActive(hasHeadStart);
}

// The item is remembered only for a tier with the collected amount, so past this check the season
// exists and the search finds an entry.
void NewSeasonView::OnHeadStartBonusCollected() {
  if (!_headStartRewardView) return;
  const auto& tiers = _currentSeason->HeadstartConfiguration;
  const auto reached =
      std::ranges::find_if(tiers, [this](const auto& each) { return each->ZarnelAmount == _collectedHeadstartBonus; });
  StartRoutine(ScrollToHeadStart(static_cast<int>(reached - tiers.begin())));
}

Routine NewSeasonView::ScrollToHeadStart(int index) {
  co_yield Wait::ForSeconds(_headStartAnimationDelay);
  const LadderScroll scroll{MaximumHeadstartRewardsWithoutScroll, _minimumHeadstartScrollDuration,
                            _maximumHeadstartScrollDuration, _durationPerRewardScroll};
  const float duration = scroll.SecondsTo(index);
  // An item visible from the start has a duration of 0, so the loop and its division are skipped.
  for (float elapsed = 0; elapsed < duration;) {
    elapsed += Engine::Current().Time().Delta;
    const float position = _easeAnimationCurve->Evaluate(elapsed / duration);
    // The last frame may carry elapsed past duration, and the curve may overshoot, so the position
    // is clamped.
    NewSeason->ScrollView->SetNormalizedPosition(Axis::Horizontal, std::clamp(position, 0.0f, 1.0f));
    co_yield Wait::NextFrame();
  }
  if (!_headStartRewardView) co_return;
  _headStartRewardView->PlayAnimation(HeadStartRewardActiveAnimation);
  LetPointsFlyFrom(*_headStartRewardView);
}

void NewSeasonView::LetPointsFlyFrom(const HeadStartBonusPossibleWinView& item) {
  RequestCurrencyAnimation(CollectionItemType::Zarnel, item.Rect().Position());
}

// Does nothing if SetNewSeasonInfo kept no challenge item. The points leave after the same delay
// that precedes the scroll to the reached tier.
void NewSeasonView::OnSeasonalChallengeHeadStartCollected() {
  if (!_headStartSeasonalChallengeRewardView) return;
  _headStartSeasonalChallengeRewardView->PlayAnimation(HeadStartRewardActiveAnimation);
  utils::SetTimeout(*this, {this, [this] { LetPointsFlyFrom(*_headStartSeasonalChallengeRewardView); }},
                    _headStartAnimationDelay);
}

void NewSeasonView::PlayZarnelResetAnimation(const SeasonInfo& previous, Vector3 strikeStart) {
  const int points = previous.ZarnelCollected;
  // Returns before any event, so the presenter does not wait for an end that would not come.
  if (points < 1) return;
  ZarnelResetAnimationStarted();
  utils::SetTimeout(*this, {this, [this, strikeStart, points] { Strike(strikeStart, points); }}, kStrikeDelay);
}

// Raises the end on both paths, since the start has been announced. It comes as soon as the strike
// is under way, so the buttons do not wait for the count.
void NewSeasonView::Strike(Vector3 start, int points) {
  if (!PreviousSeason->Container->IsActive()) return ZarnelResetAnimationEnded();  // the player has gone on
  auto& strike = PreviousSeason->ZarnelStrikeTemplate.Create(&Owner());
  strike.Owner().SetActive(true);
  strike.Rect().SetPosition(start);
  // Connected before the target is set, so a strike that completes at once is not missed.
  strike.AnimationCompleted += {this, [this, points] { CountUp(points); }};
  strike.SetAnimationTargetPosition(PreviousSeason->ZarnelStrikePosition->Position());
  ZarnelResetAnimationEnded();
}

// The page is tested again, because the player may have moved on while the strike was flying.
void NewSeasonView::CountUp(int points) {
  if (!PreviousSeason->Container->IsActive()) return;
  RequestZarnelDisplayBalanceUpdate();
  TweenValue(0.0, static_cast<double>(points), kCountUpSeconds, {this, &NewSeasonView::ShowCollectedPoints});
}

// Cuts off the fraction that the tween delivers: 170.6 is shown as 170.
void NewSeasonView::ShowCollectedPoints(double points) {
  PreviousSeason->ZarnelCollectedText->SetText(WithIcon(static_cast<std::int64_t>(points), CollectionItemType::Zarnel));
}

}  // namespace qs::seasons
