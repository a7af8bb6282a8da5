#include "client/features/store/transaction_result_extension.h"

#include <algorithm>

#include "base/exception.h"

namespace qs::store {
namespace {

using api::shared::AllocatedItem;
using api::shared::AllocatedItemType;
using api::shared::AwardType;
template <class T>
using TypedAward = rewards::AwardExtensions::TypedAward<T>;

std::shared_ptr<api::shared::IAward> FirstOfType(const TransactionResult& result, AwardType type) {
  const auto found = std::ranges::find_if(result.Awards, [type](const auto& each) { return each->Type == type; });
  return found == result.Awards.end() ? nullptr : *found;
}

}  // namespace

TypedAward<api::shared::LiveOpsCollectible> TransactionResultExtension::GetLiveOpsAward(
    const TransactionResult& result) {
  const auto award = FirstOfType(result, AwardType::LiveopsCollectible);
  auto typed = std::dynamic_pointer_cast<const api::shared::TypedAward<api::shared::LiveOpsCollectible>>(award);
  if (award && !typed) throw InvalidCastException("The purchase's award for an event holds something else.");
  return typed;
}

std::shared_ptr<const AllocatedItem> PaymentTransactionExtensions::GetAllocatedItem(const TransactionResult& result) {
  const auto award = FirstOfType(result, AwardType::AllocatedItem);
  const auto typed = std::dynamic_pointer_cast<const api::shared::TypedAward<AllocatedItem>>(award);
  return typed ? typed->Data : nullptr;
}

bool PaymentTransactionExtensions::IsProgressPackTransaction(const TransactionResult& result) {
  const auto item = GetAllocatedItem(result);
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
