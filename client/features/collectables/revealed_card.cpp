/*
 * Turns one item update into the immutable card that the reveal screens show. The item is looked
 * up in the album and takes one of two paths: a special item becomes a letter with an index, and
 * any other gets its art, its points and a type that tells a missing card from a duplicate.
 * Callers must expect null.
 */
#include "client/features/collectables/revealed_card.h"

#include <cctype>

#include "api/collectables/records.h"
#include "base/log/log.h"
#include "client/features/collectables/collectables_seasonal_assets_download_manager.h"
#include "client/features/collectables/domain/album.h"
#include "engine/scene/game_object.h"

namespace qs::collectables {

using api::collectables::IItemStateUpdate;
using api::collectables::ItemCategory;

std::shared_ptr<const ItemStateUpdateWithAsset> MakeRevealedCard(const IItemStateUpdate& update, int currentSetId,
                                                                 const Album& album,
                                                                 ICollectablesSeasonalAssetsDownloadManager& assets,
                                                                 const std::optional<BalancePoints>& balance) {
  // The search goes beyond the current set, because a card of another set is still shown, as trade
  // points.
  const auto item = CollectablesExtensions::GetItem(album, update.ItemId, currentSetId, /*onlyCurrentSet=*/false);
  if (!item) {
    Log::Warn(nullptr, "The album has no card {0}", update.ItemId);
    return nullptr;
  }
  // A balance, if given, replaces the amount of this single update. With neither, the card counts
  // as 1.
  ItemStateUpdateWithAsset card{.ItemId = update.ItemId,
                                .AddedPoints = balance ? balance->AddedPoints : update.ShardAmount.value_or(1)};
  if (item->Category() == ItemCategory::Special) {
    const char index = item->AssetName().empty() ? ' ' : item->AssetName().back();
    // Only the last character is read, so indexes run from 0 to 9: a name that ends in 3 gives 3.
    // An empty name becomes a space and is refused here. The cast is needed because isdigit is
    // undefined for negative chars.
    if (!std::isdigit(static_cast<unsigned char>(index))) {
      Log::Warn(nullptr, "The letter {0} has no number: {1}", update.ItemId, item->AssetName());
      return nullptr;
    }
    card.CollectablesCardType = CollectablesCardType::Jackpot;
    card.JackpotCardIndex = index - '0';
  } else {
    const auto level = CollectablesExtensions::GetCurrentItemLevel(*item);
    card.AlbumSetType = CollectablesExtensions::GetAlbumSetTypeByItemId(album.Sets(), update.ItemId);
    card.Template = assets.GetAsset(item->AssetName());
    card.MaxPoints = level ? level->Points() : 1;
    // The album already contains this update, so without a known balance the earlier points are
    // found by subtraction: 7 collected with 2 added gives 5.
    card.OriginalPoints =
        balance && balance->OriginalPoints ? *balance->OriginalPoints : item->CollectedPoints() - card.AddedPoints;
    const bool isMissing = card.AlbumSetType == CollectablesExtensions::GetAlbumCurrentSetType(album, currentSetId) &&
                           !CollectablesExtensions::IsCompleted(item->State());
    card.CollectablesCardType = isMissing ? CollectablesCardType::Normal : CollectablesCardType::TradePoints;
  }
  Log::Info(nullptr,
            "-- Item State Update with Asset --ItemId {0}, State: {1} assetName: {2} ShardAmount:{3} "
            "CollectedPoints: {4} MaxPoints: {5} OriginalPoints: {6} AlbumSetType: {7} CardType: {8}",
            card.ItemId, update.State, item->AssetName(), card.AddedPoints, item->CollectedPoints(), card.MaxPoints,
            card.OriginalPoints, card.AlbumSetType, card.CollectablesCardType);
  return std::make_shared<ItemStateUpdateWithAsset>(card);
}

}  // namespace qs::collectables
