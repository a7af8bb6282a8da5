/*
 * Updates one currency's counter in one of two ways, chosen by the button position. Without a
 * position the wallet synchronises its display balance at once; with one, an animation that starts
 * at the button is created and the wallet is not touched here.
 */
#include "client/features/rewards/uncollected/impl/currency_collection_helper.h"

#include "client/features/fly_ins/collection_animation_model.h"
#include "client/features/fly_ins/collection_animation_payload.h"
#include "client/features/wallet/wallets_model.h"

namespace qs::rewards {
namespace {

using effects::CollectionItemType;
using wallet::CurrencyType;

CollectionItemType ItemTypeOf(CurrencyType currency) {
  switch (currency) {
    case CurrencyType::Coins:
      return CollectionItemType::Coins;
    case CurrencyType::Gems:
      return CollectionItemType::Gems;
    case CurrencyType::Diamonds:
      return CollectionItemType::Diamonds;
    case CurrencyType::Zarnel:
      return CollectionItemType::Zarnel;
    case CurrencyType::NormalShards:
      return CollectionItemType::NormalShards;
    case CurrencyType::SpecialShards:
      return CollectionItemType::SpecialShards;
    // Orbs fly as reward packs.
    case CurrencyType::Orbs:
      return CollectionItemType::RewardPack;
  }
  // Reached by a value that has no case. The switch has no default, so compilers can warn when a
  // new currency is left out.
  return CollectionItemType::Unknown;
}

}  // namespace

void CurrencyCollectionHelper::SynchroniseCurrency(CurrencyType currency, Vector3 claimButtonPosition) {
  if (IsButtonPositionUnavailable(claimButtonPosition)) return _wallets.SynchroniseDisplayBalance(currency);
  const auto flight = std::make_shared<effects::CollectionAnimationPayload>();
  flight->From = claimButtonPosition;
  flight->CollectionItemType = ItemTypeOf(currency);
  _animations.CreateCollectionAnimation(flight);
}

}  // namespace qs::rewards
