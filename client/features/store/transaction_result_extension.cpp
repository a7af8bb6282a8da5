/*
 * Finds the first award of a given type in a purchase and reads its typed data.
 * GetLiveOpsCollectible treats data of another class as an error, while GetAllocatedItem treats it
 * as absent. The three yes-or-no questions rest on GetAllocatedItem, so the first allocated item
 * alone decides them and later ones are ignored.
 */
#include "client/features/store/transaction_result_extension.h"

#include <algorithm>

#include "base/exception.h"

namespace qs::store {
namespace {

using api::shared::AllocatedItem;
using api::shared::AllocatedItemType;
using api::shared::AwardType;
using Awards = std::vector<std::shared_ptr<api::shared::IAward>>;

// Dereferences each award it passes, so the list must hold no null.
std::shared_ptr<api::shared::IAward> FirstOfType(const Awards& awards, AwardType type) {
  const auto found = std::ranges::find_if(awards, [type](const auto& each) { return each->Type == type; });
  return found == awards.end() ? nullptr : *found;
}

}  // namespace

std::shared_ptr<const api::shared::LiveOpsCollectible> TransactionResultExtension::GetLiveOpsCollectible(
    const Awards& awards) {
  const auto award = FirstOfType(awards, AwardType::LiveopsCollectible);
  auto typed = std::dynamic_pointer_cast<const api::shared::TypedAward<api::shared::LiveOpsCollectible>>(award);
  // Casting null gives null, so a missing award is not an error; only one that exists and fails
  // the cast throws.
  if (award && !typed) throw InvalidCastException("The purchase's award for an event holds something else.");
  return typed ? typed->Data : nullptr;
}

std::shared_ptr<const AllocatedItem> PaymentTransactionExtensions::GetAllocatedItem(const TransactionResult& result) {
  const auto award = FirstOfType(result.Awards, AwardType::AllocatedItem);
  const auto typed = std::dynamic_pointer_cast<const api::shared::TypedAward<AllocatedItem>>(award);
  // Data of another class gives null here, and the checks below then answer false.
  return typed ? typed->Data : nullptr;
}

bool PaymentTransactionExtensions::IsProgressPackTransaction(const TransactionResult& result) {
  const auto item = GetAllocatedItem(result);
  // Tokens are told apart by their exact name, case included. The two checks below need only the
  // item type.
  return item && item->ItemType == AllocatedItemType::Token && item->InternalName == "mission_pack_payment";
}

bool PaymentTransactionExtensions::IsZarnelWheelTransaction(const TransactionResult& result) {
  const auto item = GetAllocatedItem(result);
  return item && item->ItemType == AllocatedItemType::BonusUnlock;
}

bool PaymentTransactionExtensions::IsGoldenCasesTransaction(const TransactionResult& result) {
  const auto item = GetAllocatedItem(result);
  return item && item->ItemType == AllocatedItemType::RewardChaseUnlock;
}

}  // namespace qs::store
