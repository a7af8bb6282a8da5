/*
 * Maps the runtime type of a delivery method or target record to an enum value, so that other code
 * can compare kinds instead of casting. Each KindOf holds a table that pairs a kind with a type
 * test, and FirstOf walks it from the top. A null record and a type without an entry both give the
 * enum's zero value.
 */
#include "client/features/crm/crm_kinds.h"

#include "api/crm/records.h"

namespace qs::crm {
namespace {

// One row of a table. The test is a plain function pointer, so the rows can be constexpr.
template <class Kind, class Base>
struct Match {
  Kind Result;
  bool (*Fits)(const Base& record);
};

// Casts a pointer because that form gives null on a mismatch, where a reference cast would throw.
// Classes derived from Record fit as well.
template <class Record, class Base>
bool Is(const Base& record) {
  return dynamic_cast<const Record*>(&record) != nullptr;
}

// Taking the array by reference lets the compiler deduce its length. The order of the rows counts
// when a record fits more than one of them.
template <class Kind, class Base, std::size_t kCount>
Kind FirstOf(const Match<Kind, Base> (&matches)[kCount], const std::shared_ptr<const Base>& record) {
  // Kind{} is the enumerator with value 0, which is None for deliveries and Other for targets.
  // Both must stay first in their enums, or null and unlisted records would be reported as some
  // real kind.
  if (!record) return Kind{};
  for (const auto& each : matches) {
    if (each.Fits(*record)) return each.Result;
  }
  return Kind{};
}

}  // namespace

CrmDeliveryKind KindOf(const std::shared_ptr<api::crm::ICrmDeliveryMethod>& deliveryMethod) {
  using namespace api::crm;
  using enum CrmDeliveryKind;
  // A new delivery kind needs a row here besides its enumerator; without one its CRMs come out as
  // None.
  static constexpr Match<CrmDeliveryKind, CrmDeliveryMethod> kMatches[] = {
      {ImagePopup, Is<CrmImagePopupDeliveryMethod>},
      {DisplayInterstitialAd, Is<CrmDisplayInterstitialAdDeliveryMethod>},
      {Dynamic, Is<CrmDynamicDeliveryMethod>},
      {InLobbyImageSpecialOfferBanner, Is<CrmInLobbyImageSpecialOfferBannerDeliveryMethod>},
      {BannerDynamic, Is<CrmBannerDynamicDeliveryMethod>},
      {TileDynamic, Is<CrmTileDynamicDeliveryMethod>},
      {ImageTile, Is<CrmImageTileDeliveryMethod>},
      {RemoveBanner, Is<CrmRemoveBannerDeliveryMethod>},
      {RemoveBannerAction, Is<CrmRemoveBannerActionDeliveryMethod>},
      {RemoveImageTile, Is<CrmRemoveImageTileDeliveryMethod>},
      {Variable, Is<CrmVariableDeliveryMethod>},
      {TileVariable, Is<CrmTileVariableDeliveryMethod>},
      {BannerVariable, Is<CrmBannerVariableDeliveryMethod>},
      {InLobbyDirectSpecialOfferBanner, Is<CrmInLobbyDirectSpecialOfferBannerDeliveryMethod>},
  };
  return FirstOf(kMatches, deliveryMethod);
}

CrmTargetKind KindOf(const std::shared_ptr<api::crm::ICrmTarget>& target) {
  using namespace api::crm;
  using enum CrmTargetKind;
  // Product stands before Catalog, so a record that fitted both would count as a product. A
  // multiple target is reported as Multiple whatever it contains, so callers that care about its
  // parts must pass them in one by one.
  static constexpr Match<CrmTargetKind, CrmTarget> kMatches[] = {
      {Blank, Is<CrmBlankTarget>},
      {Product, Is<CrmProductTarget>},
      {Catalog, Is<CrmCatalogTarget>},
      {Coins, Is<CrmCoinsTarget>},
      {Game, Is<CrmGameTarget>},
      {Url, Is<CrmUrlTarget>},
      {AllocatedItem, Is<CrmAllocatedItemTarget>},
      {RateUs, Is<CrmRateUsTarget>},
      {PushNotifications, Is<CrmPushNotificationsTarget>},
      {FacebookConnect, Is<CrmFacebookConnectTarget>},
      {ProvidedEmail, Is<CrmProvidedEmailTarget>},
      {GameCategory, Is<CrmGameCategoryTarget>},
      {UserProvidedDetail, Is<CrmUserProvidedDetailTarget>},
      {Shop, Is<CrmShopTarget>},
      {LoyaltyPoints, Is<CrmLoyaltyPointsTarget>},
      {ZarnelPoints, Is<CrmZarnelPointsTarget>},
      {Badge, Is<CrmBadgeTarget>},
      {Multiple, Is<CrmMultipleTarget>},
      {GameUi, Is<CrmGameUiTarget>},
      {AppSettings, Is<CrmAppSettingsTarget>},
      {DisplayAd, Is<CrmDisplayAdTarget>},
      {CollectablesBox, Is<CrmCollectablesBoxTarget>},
      {LiveOpsCollectible, Is<CrmLiveOpsCollectibleTarget>},
      {Gems, Is<CrmGemsTarget>},
      {Cubrel, Is<CrmCubrelTarget>},
      {AppTrackingPermission, Is<CrmAppTrackingPermissionTarget>},
      {RewardPack, Is<CrmRewardPackTarget>},
      {Currency, Is<CrmCurrencyTarget>},
      {LeaguesPoints, Is<CrmLeaguesPointsTarget>},
  };
  return FirstOf(kMatches, target);
}

}  // namespace qs::crm
