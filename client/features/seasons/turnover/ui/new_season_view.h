/*
 * Declares the view that walks the player from the old season to the new one over two tabs. Its
 * owner fills it through the setters, with the summary and badges of the previous season and the
 * logo and head start items of the new one. Button presses and animation requests leave through
 * events, so the view changes no balance itself. The head start setter comes before the two
 * collected callbacks, because these take no argument and rely on items kept from the setup.
 */
#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>

#include "api/shared/forward.h"
#include "base/time.h"
#include "client/core/utils/animator_property.h"
#include "client/core/utils/collection_item_type.h"
#include "client/features/seasons/turnover/ui/head_start_bonus_possible_win_view.h"
#include "client/gui/effects/base_animate_to_position.h"
#include "client/gui/views/closable_view.h"
#include "client/gui/widgets/base_container.h"
#include "client/gui/widgets/base_display_timer.h"
#include "client/gui/widgets/downloadable_image.h"
#include "engine/motion/curve.h"
#include "engine/ui/line_layout_group.h"
#include "engine/ui/scroll_view.h"

namespace qs::seasons {

// A declaration is enough here, as the season is only passed by reference. A source that reads its
// fields needs the full definition.
struct SeasonInfo;

// The string beside a field is the name under which it is bound, so renaming the string breaks the
// link even if the field keeps its name. Width and right offset exist twice, since the head start
// area is laid out differently when the list for seasonal challenges stands beside it.
struct NewSeasonTabProperties {
  Ref<GameObject> Container{"Container"};
  Ref<Button> ContinueButton{"ContinueButton"};
  Ref<Button> MissionsButton{"MissionsButton"};
  Ref<widgets::BaseDisplayTimer> Timer{"Timer"};
  Ref<GameObject> LogoContainer{"LogoContainer"};
  Ref<HorizontalLayoutGroup> HeadstartLayoutGroup{"HeadstartLayoutGroup"};
  Ref<qs::ScrollView> ScrollView{"ScrollView"};
  TemplateRef<HeadStartBonusPossibleWinView> HeadStartBonusPossibleWinTemplate{"HeadStartBonusPossibleWinTemplate"};
  Ref<widgets::BaseContainer> HeadStartBonusPossibleWins{"HeadStartBonusPossibleWins"};
  Setting<float> HeadStartWidthWithoutSeasonalChallenges{"HeadStartWidthWithoutSeasonalChallenges"};
  Setting<int> RightOffsetWithoutSeasonalChallenges{"RightOffsetWithoutSeasonalChallenges"};
  TemplateRef<HeadStartBonusPossibleWinView> SeasonalChallengeHeadStartBonusTemplate{
      "SeasonalChallengeHeadStartBonusTemplate"};
  Ref<widgets::BaseContainer> SeasonalChallengePossibleWins{"SeasonalChallengePossibleWins"};
  Setting<float> HeadStartWidthWithSeasonalChallenges{"HeadStartWidthWithSeasonalChallenges"};
  Setting<int> RightOffsetWithSeasonalChallenges{"RightOffsetWithSeasonalChallenges"};
};

struct PreviousSeasonTabProperties {
  Ref<GameObject> Container{"Container"};
  TemplateRef<effects::BaseAnimateToPosition> ZarnelStrikeTemplate{"ZarnelStrikeTemplate"};
  Ref<Button> ContinueButton{"ContinueButton"};
  Ref<widgets::DownloadableImage> Image{"Image"};
  Ref<Text> DurationText{"DurationText"};
  Ref<Text> ZarnelCollectedText{"ZarnelCollectedText"};
  Ref<RectTransform> ZarnelStrikePosition{"ZarnelStrikePosition"};
  Ref<Text> BiggestWinText{"BiggestWinText"};
  Ref<Text> ZarnelRewardsCountText{"ZarnelRewardsCountText"};
  Ref<Text> ObjectivesCompletedText{"ObjectivesCompletedText"};
  RefList<widgets::DownloadableImage> Badges{"Badges"};
  Ref<GameObject> AsyncRewardsMessageContainer{"AsyncRewardsMessageContainer"};
};

// Introduces a season. One tab sums up the previous season, the other shows what the player starts with.
class NewSeasonView final : public views::BaseClosableView {
 public:
  using TextureGetter = std::function<std::shared_ptr<assets::ICachedTexture>(const std::string& url)>;

  // Five items still do without scrolling; a sixth is the first to need it.
  static constexpr int MaximumHeadstartRewardsWithoutScroll = 5;
  // Inline, so that all sources that include this header share one object.
  inline static const utils::AnimatorProperty HeadStartRewardActiveAnimation{"Active"};
  inline static const utils::AnimatorProperty TiersNumber{"TiersNumber"};

  Event<> ContinueClicked;
  Event<> MissionsClicked;
  Event<> NextSeasonClicked;
  // The view only asks for the flight of the points. The listener needs the world position because
  // its target lies outside this view.
  Event<effects::CollectionItemType, Vector3> RequestCurrencyAnimation;  // with the world position of its origin
  Event<> RequestZarnelDisplayBalanceUpdate;
  // This event and the next bracket the strike and the count, so a listener that holds something
  // back on the first can release it on the second.
  Event<> ZarnelResetAnimationStarted;
  Event<> ZarnelResetAnimationEnded;

  // Both tabs have a Container and a ContinueButton. The name of the record keeps the two sets
  // apart.
  Record<NewSeasonTabProperties> NewSeason{"_newSeasonTab"};
  Record<PreviousSeasonTabProperties> PreviousSeason{"_previousSeasonTab"};

  void Initialize() override;

  void InstantiateLogo(const GameObject& logo, int tiersCount);
  void SetPreviousSeasonInfo(const SeasonInfo& previous, const TextureGetter& textureOf);
  // The season may be null. So may the reward for seasonal challenges, whose item then shows 0.
  void SetNewSeasonInfo(std::shared_ptr<api::shared::ISeason> season,
                        const std::shared_ptr<api::shared::IUncollectedReward>& challengeReward,
                        bool showsChallengeReward, std::int64_t collectedHeadStart);
  void UpdateButtonsInteractiveState(bool areInteractive);
  void UpdateButtonsActiveState(bool hasHeadStart);
  void UpdateSeasonEndTimer(TimeSpan timeLeft) { NewSeason->Timer->SetTime(timeLeft); }
  void ToggleAsyncRewardsMessage(bool isShown) { PreviousSeason->AsyncRewardsMessageContainer->SetActive(isShown); }

  // Light up the item with the points that the player starts with, and let the points fly to their counter.
  void OnHeadStartBonusCollected();
  void OnSeasonalChallengeHeadStartCollected();
  // Empties the points counter: a strike leads from there to the summary, which then counts up.
  void PlayZarnelResetAnimation(const SeasonInfo& previous, Vector3 strikeStart);

 private:
  void OnCloseButtonClick() override;
  void ShowBadges(const SeasonInfo& previous, const TextureGetter& textureOf);
  void ShowTiersOnLogo();
  HeadStartBonusPossibleWinView& AddItem(const TemplateRef<HeadStartBonusPossibleWinView>& itemTemplate,
                                         widgets::BaseContainer& container, std::int64_t points);
  // Runs as a routine, because the scroll stretches over several frames.
  Routine ScrollToHeadStart(int index);
  void LetPointsFlyFrom(const HeadStartBonusPossibleWinView& item);
  void Strike(Vector3 start, int points);
  void CountUp(int points);
  // Takes a double, so that values between zero and the total can be shown while counting.
  void ShowCollectedPoints(double points);

  Setting<float> _headStartAnimationDelay{"_headStartAnimationDelay", 1.5f};
  // The three durations belong together: at 0.25 per reward, the minimum of 1 corresponds to 4
  // rewards and the maximum of 2 to 8.
  Setting<float> _minimumHeadstartScrollDuration{"_minimumHeadstartScrollDuration", 1};
  Setting<float> _maximumHeadstartScrollDuration{"_maximumstartScrollDuration", 2};
  Setting<float> _durationPerRewardScroll{"_durationPerRewardScroll", 0.25f};
  Setting<Curve> _easeAnimationCurve{"_easeAnimationCurve"};

  // Kept so that OnHeadStartBonusCollected can find its item again; the next handle does the same
  // for the seasonal challenge.
  Handle<HeadStartBonusPossibleWinView> _headStartRewardView;
  Handle<HeadStartBonusPossibleWinView> _headStartSeasonalChallengeRewardView;
  Handle<GameObject> _logo;
  // ShowTiersOnLogo takes no count, so the number has to be remembered from the setup.
  int _newSeasonTiersCount = 0;
  std::shared_ptr<api::shared::ISeason> _currentSeason;
  std::int64_t _collectedHeadstartBonus = 0;
};

}  // namespace qs::seasons
