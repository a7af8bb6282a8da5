/*
 * Declares the seasons screen: the parts of its layout, the events it raises and the setters that
 * fill it. Each part is a Ref or TemplateRef with the name it goes by in the layout, and those
 * marked optional may be absent. Tabs live in a map of SubState entries, of which at most one is
 * open. Information goes out through the events and comes in as values through the setters, so the
 * view does not ask any model itself.
 */
#pragma once

#include <cstdint>
#include <map>
#include <memory>

#include "client/features/missions/screen/locked_tooltip.h"
#include "client/features/missions/screen/missions_view.h"
#include "client/features/seasons/challenges/seasonal_challenges_view.h"
#include "client/features/seasons/challenges/unclaimed_seasonal_challenge_milestones_widget.h"
#include "client/features/seasons/hub/ui/category_container.h"
#include "client/features/seasons/hub/ui/seasons_topbar.h"
#include "client/features/seasons/hub/ui/sub_state.h"
#include "client/features/seasons/hub/ui/zarnel_boost_bar.h"
#include "client/features/seasons/leaderboard/leaderboard_view.h"
#include "client/features/starscapes/home/seasonal_constellation_button.h"
#include "client/features/zarnel/tiers/rewards_view.h"
#include "client/gui/views/closable_view.h"
#include "client/gui/widgets/progress_bar_with_text.h"
#include "client/gui/widgets/verbose_timer.h"

namespace qs::seasons {

struct SeasonInfo;

// The screen of the season. Its tabs show the tier ladder, the missions, the seasonal challenges and the leaderboard.
// Templates decide which of them they have.
class SeasonsView final : public views::BaseClosableView {
 public:
  // Raised at the end of OpenState, when the new tab has already been shown. Opening the tab that
  // is already open does not raise it.
  Event<SeasonsViewState> SubViewChanged;
  Event<> SeasonalConstellationClicked;
  Event<> BoostInfoClicked;
  Event<> LeaderboardClicked;
  Event<> InfoButtonClicked;

  Ref<SeasonsTopbarView> TopBar{"_topBarView"};
  Ref<GameObject> TabContainer{"_subViewContainer"};
  TemplateRef<zarnel::RewardsView> RewardsTemplate{"_rewardsViewTemplate"};
  TemplateRef<missions::MissionsView> MissionsTemplate{"_missionsViewTemplate"};
  TemplateRef<LeaderboardView> LeaderboardTemplate{"_leaderboardViewTemplate"};
  // Without this template there is no challenges tab, even if Configure is told that the season
  // has challenges.
  TemplateRef<SeasonalChallengesView> SeasonalChallengesTemplate{"_seasonalChallengesViewTemplate", Presence::Optional};

  Ref<CategoryContainer> RewardsButton{"_rewardsButton"};
  Ref<CategoryContainer> MissionsButton{"_missionsButton"};
  Ref<CategoryContainer> LeaderboardButton{"_leaderboardButton"};
  // Code that uses an optional part must check it first, as Select and ListenToTabButton do for
  // the buttons.
  Ref<CategoryContainer> SeasonalChallengesButton{"_seasonalChallengesButton", Presence::Optional};
  Ref<CategoryContainer> BoltOnMissionsButton{"_boltOnMissionsButton", Presence::Optional};
  Ref<CategoryContainer> SpecialMissionsButton{"_specialMissionsButton", Presence::Optional};
  Ref<UnclaimedSeasonalChallengeMilestonesWidget> UnclaimedMilestones{"_unclaimedMilestonesWidget", Presence::Optional};

  Ref<Text> SeasonName{"_seasonName"};
  Ref<widgets::VerboseTimer> SeasonTimer{"_endOfSeasonTimer"};
  Ref<widgets::Localizable> SeasonTimerLabel{"_endOfSeasonTimerLabel"};  // the timer's own label

  // This container and TopTier are alternatives. The two tier setters switch one on and the other
  // off, so a new tier layout has to handle both.
  Ref<GameObject> TierInProgress{"_nextTierContainer"};  // while there is a next tier
  Ref<Image> CurrentTierBadge{"_currentTierBadge"};
  Ref<Image> NextTierBadge{"_nextTierBadge"};
  Ref<widgets::ProgressBarWithCursor> TierProgress{"_tierProgressBar"};
  Ref<GameObject> TopTier{"_topTierContainer"};
  Ref<Image> FinalTierBadge{"_finalTierBadge"};

  Record<ZarnelBoostBar> BoostBar{"_zarnelBoostBar"};
  Ref<Button> BoostInfoButton{"_boostInfoButton"};
  Ref<ZarnelBoostBarInfoView> BoostInfo{"_boostInfoPanel"};

  // This button and LockedConstellationButton take turns: each method that shows one hides the
  // other.
  Ref<starscapes::SeasonalConstellationButton> ConstellationButton{"_seasonalConstellationButton"};
  Ref<Button> LockedConstellationButton{"_lockedSpaceAlbumButton"};
  Ref<missions::LockedTooltip> ConstellationTooltip{"_lockedTooltip"};

  Ref<GameObject> BoltOnHeader{"_boltOnHeaderPanel", Presence::Optional};
  Ref<GameObject> GeneralHeader{"_generalHeaderPanel", Presence::Optional};
  Ref<Button> InfoButton{"_infoButton", Presence::Optional};

  void Initialize() override;

  // Call this before ConfigureSubViews, as it decides whether the challenges tab is created.
  // `season` may be null, which leaves the name empty.
  void Configure(const SeasonInfo* season, bool hasSeasonalChallenges);
  void SetSeasonTimeLeft(TimeSpan time) { SeasonTimer->SetTime(time); }
  void SetSeasonTimeLocked();

  // Creates the tabs, without opening one. OpenState does nothing before that.
  void ConfigureSubViews();
  // Hides the open tab, updates the buttons and headers, then shows the new tab. A call for the
  // open tab has no effect.
  void OpenState(SeasonsViewState tab);

  void SetLastTierState(const std::shared_ptr<const Sprite>& badge);
  void SetTierInProgressState(const std::shared_ptr<const Sprite>& badge,
                              const std::shared_ptr<const Sprite>& nextBadge, float progress);

  void ShowZarnelBoost(const api::shared::IAllocatedItem& boost) { BoostBar->Show(boost); }
  void HideZarnelBoost() { BoostBar->Hide(); }
  // `percentage` is the bonus as a whole figure, as GetBoostPercentage returns it: 50 for a factor
  // of 1.5, not 0.5.
  void ShowBoostInfo(float percentage, TimeSpan remaining) { BoostInfo->Show(percentage, remaining); }

  void ConfigureSeasonButton(const std::shared_ptr<starscapes::TemporalConstellation>& constellation) {
    ConstellationButton->Init(constellation);
  }
  void CanUserPurchaseAnyConstellationPlanetsChanged(bool canPurchase) {
    ConstellationButton->SetActiveExclamationMark(canPurchase);
  }
  // While it is not available, its button tells how many gems it needs.
  void ConstellationAvailabilityChanged(bool isAvailable, std::int64_t gemsRequired);
  // Without the star map, the locked button does nothing.
  void LockConstellationButton(bool isLocked);

  void SetUnclaimedSeasonalChallengeMilestonesCount(int count);
  // Needs no check, unlike the next two setters, because the rewards button is a required part.
  void SetExtraTiersIndicator(bool isShown) { RewardsButton->SetIndicator(isShown); }
  void SetSeasonalChallengesIndicator(bool isShown);
  void SetPersistenceMissionIndicator(bool isShown);

 private:
  void ListenToTabButton(const Ref<CategoryContainer>& button, SeasonsViewState tab);
  template <class View>
  void AddTab(SeasonsViewState tab, const TemplateRef<View>& content);
  void OnTabCreated(SeasonsSubView& tab);
  void Select(const Ref<CategoryContainer>& button, bool isSelected);

  // Empty until ConfigureSubViews, and OpenState takes that as the sign that it is too early to
  // open a tab. An entry may exist long before its view does.
  std::map<SeasonsViewState, SubState> _tabs;
  // None until the first tab opens. It is the key for finding the tab to hide, so it must change
  // together with the visible tab.
  SeasonsViewState _openTab = SeasonsViewState::None;
  // Set by Configure from both the feature and the template. Later methods rely on it instead of
  // checking the two again.
  bool _hasSeasonalChallenges = false;
  std::int64_t _gemsRequired = 0;
};

}  // namespace qs::seasons
