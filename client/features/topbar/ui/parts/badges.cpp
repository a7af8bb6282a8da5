/*
 * Keeps the small markers of the bar current: the count of uncollected rewards, the profile badge
 * and the Zarnel boost. Each part listens to a model and passes the result to the view. Two of
 * them write the same rewards badge, so the later call wins.
 */
#include "client/features/notifications/milestone_notification_model.h"
#include "client/features/rewards/allocated_items/zarnel_boosts_model.h"
#include "client/features/rewards/reward.h"
#include "client/features/rewards/tiers/tier_rewards_model.h"
#include "client/features/seasons/season_assets_download_manager.h"
#include "client/features/topbar/ui/top_bar_part.h"

namespace qs::topbar {
namespace {

using notifications::IMilestoneNotificationModel;
using rewards::ITierRewardsModel;
using rewards::IZarnelBoostsModel;
using seasons::ISeasonAssetsDownloadManager;

class UncollectedRewards final : public TopBarPart {
  void Start() override {
    // The listener is also called on registration, so the badge has its count before the first
    // change.
    _tiers.UncollectedRewardsCount().AddListenerAndCallIt(
        {this, [this](int count) { View().UpdateUncollectedRewards(count); }});
  }

  ITierRewardsModel& _tiers = Inject<ITierRewardsModel>();
};

// The badge shows at once, before the backend has counted the reward.
class MilestoneRewards final : public TopBarPart {
  void Start() override {
    _milestones.RewardReceived += {this, [this](const auto& reward) {
                                     // A reward that collects itself leaves nothing for the player
                                     // to pick up, so it doesn't touch the badge.
                                     if (!reward->Autocollect) View().UpdateUncollectedRewards(1);
                                   }};
  }

  IMilestoneNotificationModel& _milestones = Inject<IMilestoneNotificationModel>();
};

class ProfileBadge final : public TopBarPart {
  void Start() override {
    _tiers.CurrentTier().AddListenerAndCallIt({this, &ProfileBadge::Show});
    // The tier may be unchanged while its sprite is new, so the current tier is shown again.
    _seasonAssets.BadgesUpdated += {this, &ProfileBadge::ShowCurrent};
  }
  void OnTransitionInFinished() override { ShowCurrent(); }

  void ShowCurrent() { Show(_tiers.CurrentTier().Value()); }
  // Without a tier the view keeps the badge it has.
  void Show(const std::shared_ptr<rewards::RewardTier>& tier) {
    if (tier) View().SetProfileBadge(_seasonAssets.GetBadgeSprite(tier));
  }

  ITierRewardsModel& _tiers = Inject<ITierRewardsModel>();
  ISeasonAssetsDownloadManager& _seasonAssets = Inject<ISeasonAssetsDownloadManager>();
};

class ZarnelBoost final : public TopBarPart {
  void Start() override {
    // Follows the whole list: an update that leaves no boosts turns the marker off again.
    _boosts.OnBoostsUpdated += {this, [this] { View().SetShouldShowZarnelBoost(!_boosts.ZarnelBoosts().empty()); }};
  }

  IZarnelBoostsModel& _boosts = Inject<IZarnelBoostsModel>();
};

}  // namespace

void AddBadges(TopBarParts& parts) {
  parts.Add<UncollectedRewards>();
  parts.Add<MilestoneRewards>();
  parts.Add<ProfileBadge>();
  parts.Add<ZarnelBoost>();
}

}  // namespace qs::topbar
