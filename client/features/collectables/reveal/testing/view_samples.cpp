/*
 * Registers sample payloads for the items detail view and the level upgrade summary, each built
 * around a bare item.
 */
#include "api/collectables/records.h"
#include "client/features/collectables/domain/item.h"
#include "client/gui/views/testing/view_sample.h"
#include "client/gui/views/view_definitions.h"

namespace qs::collectables {
namespace {

using views::ViewDefinitions;
using views::ViewSample;

std::shared_ptr<Item> MakeItem() {
  const auto item = Make<Item>(std::make_shared<CollectableItem>(7));
  item->Update(std::make_shared<api::collectables::ItemConfiguration>());
  return item;
}

// The initialiser registers both samples during static initialisation. The second is added only if
// the first Add returns true, and each payload call makes a new item.
const bool kRevealIsAdded =
    ViewSample::Add(ViewDefinitions::CollectablesItemsDetailView,
                    {.Payload = [] { return views::Payload(MakeItem()); }}) &&
    ViewSample::Add(ViewDefinitions::CollectablesItemLevelUpgradeSummaryView,
                    {.Payload = [] { return views::Payload(std::vector<std::shared_ptr<Item>>{MakeItem()}); }});

}  // namespace
}  // namespace qs::collectables
