#pragma once

#include "base/cancellation.h"
#include "base/container.h"
#include "base/ordered_map.h"
#include "base/task.h"
#include "client/core/wiring/model.h"
#include "client/features/slots/meta/slot_meta_provider.h"

namespace qs::app {
class IServerTimeProvider;
}

namespace qs::slots {

class AtomicCountersApi;
class SlotMetaCounter;

class SlotMetaProvider final : public Model, public ISlotMetaProvider {
 public:
  // A running decay keeps its counter alive, and must not read the clock after the application has ended.
  ~SlotMetaProvider() override { Reset(); }

  void Reset() override;

  std::shared_ptr<ISlotMetaCounter> GetCounter(const std::string& featureName, const std::string& key) override;
  void RefreshCounters() override;

 private:
  Task<> Refresh(std::string key, std::shared_ptr<SlotMetaCounter> counter);

  AtomicCountersApi& _api = Inject<AtomicCountersApi>();
  app::IServerTimeProvider& _serverTime = Inject<app::IServerTimeProvider>();
  OrderedMap<std::string, std::shared_ptr<SlotMetaCounter>> _counters;
  CancellationSource _run;  // until the next soft restart
};

}  // namespace qs::slots
