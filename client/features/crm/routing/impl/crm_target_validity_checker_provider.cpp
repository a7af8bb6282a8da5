/*
 * Decides whether a CRM target can be followed now, by asking the feature that it leads to.
 * IsValid picks the test by the kind of target: a lone screen gets the full list in
 * IsScreenAvailable, while a multiple or ad target gets the shorter list in
 * IsScreenWithinAvailable and the tests for ads and details. IsValidForBanner adds the rules that
 * hold only for banners. Kinds and screens without a case count as valid, so a new one passes
 * until a case is added for it.
 */
#include "client/features/crm/routing/impl/crm_target_validity_checker_provider.h"

#include <algorithm>

#include "api/bonuses/records.h"
#include "api/crm/records.h"
#include "api/shared/records.h"
#include "base/text.h"
#include "client/features/charms/charms_model.h"
#include "client/features/collectables/collectables_model.h"
#include "client/features/crash/crash_game_model.h"
#include "client/features/crm/crm_item_extensions.h"
#include "client/features/crm/crm_kinds.h"
#include "client/features/golden_cases/golden_cases_model.h"
#include "client/features/jackpot_tower/jackpot_tower_extensions.h"
#include "client/features/jackpot_tower/jackpot_tower_model.h"
#include "client/features/liveops/live_ops_model.h"
#include "client/features/marketing/rewarded_ads_service.h"
#include "client/features/missions/progress_pack/mission_progress_pack_model.h"
#include "client/features/offers/dial_a_deal_model.h"
#include "client/features/offers/rolling_offer_model.h"
#include "client/features/seasons/challenges/seasonal_challenges_model.h"
#include "client/features/zarnel/zarnel_wheel_bonus_model.h"
#include "client/features/zarnel/zarnel_wheel_model.h"
#include "client/gui/views/root_view_manager_extensions.h"

namespace qs::crm {
namespace {

using api::crm::CrmUiElementType;
using Target = CrmTargetValidityCheckerProvider::Target;

// Gives an empty list for a target that isn't a multiple one, so callers can loop without a check.
// It goes one level deep and doesn't open a multiple target inside another.
std::vector<Target> TargetsWithin(const Target& target) {
  const auto multiple = std::dynamic_pointer_cast<api::crm::ICrmMultipleTarget>(target);
  return multiple ? multiple->Targets : std::vector<Target>();
}

// Counts only the targets inside, not the target itself. With atLeast 2, a target that holds one
// screen and one coin grant gives 1 >= 2, so false.
bool HasWithin(const Target& target, CrmTargetKind kind, int atLeast = 1) {
  return std::ranges::count(TargetsWithin(target), kind, [](const Target& each) { return KindOf(each); }) >= atLeast;
}

}  // namespace

bool CrmTargetValidityCheckerProvider::IsValid(const Target& target) const {
  // The static casts below rely on KindOf giving these kinds only for targets of the matching
  // type.
  switch (KindOf(target)) {
    case CrmTargetKind::GameUi:
      return IsScreenAvailable(static_cast<const api::crm::ICrmGameUiTarget&>(*target));
    case CrmTargetKind::LiveOpsCollectible:
      return IsEventRunning(static_cast<const api::crm::ICrmLiveOpsCollectibleTarget&>(*target).EventInternalName);
    case CrmTargetKind::Multiple:
    case CrmTargetKind::DisplayAd:
      // The player can't enter details in the popup of a multiple target.
      return IsScreenWithinAvailable(target) && CanShowAdWithin(target) &&
             !HasWithin(target, CrmTargetKind::UserProvidedDetail);
    default:
      return true;
  }
}

// Collectibles of live events are refused before IsValid is asked, so a running event makes no
// difference to them here.
bool CrmTargetValidityCheckerProvider::IsValidForBanner(const Target& target) const {
  return KindOf(target) != CrmTargetKind::LiveOpsCollectible && IsValid(target) && CanOpenFromBanner(target);
}

bool CrmTargetValidityCheckerProvider::IsEventRunning(const std::string& internalName) const {
  return _liveOps.ValidateEvent(internalName) == liveops::EventValidationType::Ok;
}

bool CrmTargetValidityCheckerProvider::IsScreenAvailable(const api::crm::ICrmGameUiTarget& target) const {
  switch (target.UiElement) {
    case CrmUiElementType::LiveOps:
      // For this screen, ElementId holds the internal name of the event.
      return IsEventRunning(target.ElementId);
    case CrmUiElementType::CollectablesAlbum: {
      const auto availability = _collectables.Availability().Value();
      return availability && availability->IsAvailable();
    }
    case CrmUiElementType::SpecialWheel:
      return _wheel.IsZarnelWheelEnabled();
    case CrmUiElementType::CharmsHome:
    case CrmUiElementType::CharmsSummon:
    case CrmUiElementType::CharmsSummary:
      return _charms.IsFeatureEnabled();
    case CrmUiElementType::RollingOffer:
      return _rollingOffer.IsRollingOfferEnabled();
    case CrmUiElementType::SeasonalChallenges:
      return _seasonalChallenges.IsFeatureAvailable();
    case CrmUiElementType::MissionPack:
      return _progressPack.HasValidProgressPack();
    case CrmUiElementType::NonIncrementalDialADeal:
      return _dialADeal.IsFeatureEnabled();
    case CrmUiElementType::RewardChase:
      return _goldenCases.IsFeatureEnabled();
    case CrmUiElementType::JackpotTower:
      // The lobby is tested as well as the status, so the same CRM can fail during a game and pass
      // after it.
      return views::RootViewManagerExtensions::IsPlayerInLobby(_rootViews) &&
             jackpot_tower::JackpotTowerExtensions::ShouldShowJackpotTowerCrm(_jackpotTower.Status().Value());
    case CrmUiElementType::Moonrusk:
      return _crashGame.IsCrashGameAvailableInGameSet();
    default:
      return true;
  }
}

// A target without a screen has no feature to ask about and passes. A jackpot tower screen falls
// to the default here, so it isn't bound to the lobby as it is in IsScreenAvailable.
bool CrmTargetValidityCheckerProvider::IsScreenWithinAvailable(const Target& target) const {
  const auto screen = CrmItemExtensions::GetGameUiTarget(target);
  if (!screen) return true;
  switch (screen->UiElement) {
    case CrmUiElementType::SpecialWheel:
      return IsWheelAvailable(target, screen->ElementId);
    case CrmUiElementType::CharmsHome:
    case CrmUiElementType::CharmsSummon:
    case CrmUiElementType::CharmsSummary:
    case CrmUiElementType::RollingOffer:
    case CrmUiElementType::NonIncrementalDialADeal:
    case CrmUiElementType::RewardChase:
      return IsScreenAvailable(*screen);
    default:
      return true;
  }
}

bool CrmTargetValidityCheckerProvider::IsWheelAvailable(const Target& target, const std::string& bonusSubtype) const {
  if (!_wheel.IsZarnelWheelEnabled()) return false;
  // With two or more screens within it, the target passes whatever it grants. With one, the grant
  // has to match below.
  if (HasWithin(target, CrmTargetKind::GameUi, 2)) return true;
  // The target must also grant the item that pays for a spin of this wheel.
  const auto granted = CrmItemExtensions::GetAllocatedItemFromTarget(target);
  const auto bonus = _wheelBonuses.GetBonus(bonusSubtype);
  // If the bonus is paid with item 7, a target that grants item 7 passes and one that grants item
  // 8 fails. A missing grant, bonus or bonus item fails too.
  return granted && bonus && bonus->AllocatedItem && granted->AllocatedItemId == bonus->AllocatedItem->AllocatedItemId;
}

// Tests the target itself if it is an ad, or else the first ad within it; further ads aren't
// looked at. A target without an ad passes.
bool CrmTargetValidityCheckerProvider::CanShowAdWithin(const Target& target) const {
  auto ad = std::dynamic_pointer_cast<api::crm::ICrmDisplayAdTarget>(target);
  for (const auto& each : TargetsWithin(target)) {
    if (!ad) ad = std::dynamic_pointer_cast<api::crm::ICrmDisplayAdTarget>(each);
  }
  return !ad || (!Trim(ad->PlacementName).empty() && _rewardedAds.CanShowRewardedAd() &&
                 !_rewardedAds.IsPlacementCapped(ad->PlacementName));
}

// Runs after IsValid, so it only adds the separate banner rules of these two features.
bool CrmTargetValidityCheckerProvider::CanOpenFromBanner(const Target& target) const {
  const auto screen = CrmItemExtensions::GetGameUiTarget(target);
  if (!screen) return true;
  if (screen->UiElement == CrmUiElementType::NonIncrementalDialADeal) return _dialADeal.CanOpenFromBanner();
  if (screen->UiElement == CrmUiElementType::RewardChase) return _goldenCases.CanOpenFromBanner();
  return true;
}

}  // namespace qs::crm
