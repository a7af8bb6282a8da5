/*
 * Lends out instances of templates and takes them back for reuse. Each template has a stock of
 * idle instances, and a second map leads from an instance's address to that stock, so
 * PutItemBackInPool needs no template.
 */
#include "client/features/lobby/tiles/template_pool.h"

#include <algorithm>

#include "base/log/log.h"

namespace qs::lobby {

GameObject& TemplatePool::GetItemFromPool(const GameObject& original, GameObject& parent) {
  Stock& stock = _stocks[&original];
  if (!stock.Original) stock.Original = original.shared_from_this();

  // An idle instance stays below its last parent, and may have been destroyed with it.
  while (!stock.Idle.empty() && !stock.Idle.back()) stock.Idle.pop_back();
  if (stock.Idle.empty()) {
    GameObject& created = Instantiate(original, &parent);
    // The pointer to the stock survives later insertions, since an unordered_map does not move its
    // elements when it grows.
    _instances[&created] = {&created, &stock};
    return created;
  }
  GameObject& reused = *stock.Idle.back();
  stock.Idle.pop_back();
  reused.SetParent(&parent, Placement::Local);
  reused.SetActive(true);
  return reused;
}

void TemplatePool::PutItemBackInPool(GameObject& instance) {
  instance.SetActive(false);
  const auto found = _instances.find(&instance);
  // A dead handle means that another object now has the address of a destroyed instance.
  if (found == _instances.end() || !found->second.Object) {
    Log::Warn(this, "{0} has no pool list and is destroyed instead", instance.Name());
    return Destroy(instance);
  }
  Stock* home = found->second.Home;
  // Without the search, an instance put back twice would be lent to two users at once.
  if (home && std::ranges::count(home->Idle, found->second.Object) == 0) home->Idle.push_back(&instance);
}

void TemplatePool::Dispose() {
  for (auto& [address, instance] : _instances) {
    // Clearing the stocks below would leave this pointer dangling.
    instance.Home = nullptr;
    if (instance.Object) Destroy(*instance.Object);
  }
  _stocks.clear();
}

}  // namespace qs::lobby
