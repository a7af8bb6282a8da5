#pragma once

#include "client/features/rewards/allocated_items/allocated_items_model.h"

namespace qs::rewards {

// Holds the items that the test sets, and records the fetches, which the test resolves:
//   struct Items final : Object, FakeAllocatedItemsModel {};
class FakeAllocatedItemsModel : public IAllocatedItemsModel {
 public:
  void SetItems(AllocatedItemList items) {
    _items = std::move(items);
    OnItemsUpdated();
  }
  std::vector<std::shared_ptr<Promise<>>> ItemFetches;

  const AllocatedItemList& AllocatedItems() const override { return _items; }
  std::shared_ptr<IPromise<>> UpdateAllocatedItems() override { return ItemFetches.emplace_back(Make<Promise<>>()); }

  void RemoveAllItems(AllocatedItemType) override { NotFaked(); }
  void RemoveAllItems(AllocatedItemType, const std::string&) override { NotFaked(); }
  void RemoveAllItemsWithExclusion(AllocatedItemType, const std::vector<std::string>&) override { NotFaked(); }
  void UpdateAllocatedItemsSeen(const AllocatedItemList&) override { NotFaked(); }

 private:
  [[noreturn]] static void NotFaked() { throw InvalidOperationException("Use the real AllocatedItemsModel for this"); }

  AllocatedItemList _items;
};

}  // namespace qs::rewards
