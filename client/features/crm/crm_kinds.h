#pragma once

#include <memory>
#include <string>
#include <vector>

#include "api/crm/forward.h"

namespace qs::crm {

// How a CRM reaches the player. Computed once for each CRM: the service finds its listeners by this and CrmTargetKind.
enum class CrmDeliveryKind {
  None,  // the client doesn't show this kind
  ImagePopup,
  DisplayInterstitialAd,
  Dynamic,
  InLobbyImageSpecialOfferBanner,
  BannerDynamic,
  TileDynamic,
  ImageTile,
  RemoveBanner,
  RemoveBannerAction,
  RemoveImageTile,
  Variable,
  TileVariable,
  BannerVariable,
  InLobbyDirectSpecialOfferBanner,
};

enum class CrmTargetKind {
  Other,  // also without a target
  Blank,
  Product,  // also has catalogs, but counts as a product
  Catalog,
  Coins,
  Game,
  Url,
  AllocatedItem,
  RateUs,
  PushNotifications,
  FacebookConnect,
  ProvidedEmail,
  GameCategory,
  UserProvidedDetail,
  Shop,
  LoyaltyPoints,
  ZarnelPoints,
  Badge,
  Multiple,
  GameUi,
  AppSettings,
  DisplayAd,
  CollectablesBox,
  LiveOpsCollectible,
  Gems,
  Cubrel,
  AppTrackingPermission,
  RewardPack,
  Currency,
  LeaguesPoints,
};
using CrmTargetKinds = std::vector<CrmTargetKind>;

// Both accept null.
CrmDeliveryKind KindOf(const std::shared_ptr<api::crm::ICrmDeliveryMethod>& deliveryMethod);
CrmTargetKind KindOf(const std::shared_ptr<api::crm::ICrmTarget>& target);

}  // namespace qs::crm
