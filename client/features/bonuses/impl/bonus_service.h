#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "api/bonuses/client.h"
#include "base/container.h"
#include "client/core/network/data_router.h"
#include "client/core/wiring/model.h"
#include "client/features/bonuses/bonus_service.h"
#include "client/features/bonuses/impl/bonus_reminders.h"

namespace qs::bonuses {

// Every list of bonuses arrives through the data router, including those of the service's own requests. A soft restart
// keeps the store, because the init data replaces it.
class BonusService final : public Model, public IBonusService {
 public:
  using BonusPtr = std::shared_ptr<api::bonuses::IBonus>;
  using BonusList = network::RecordList<api::bonuses::IBonus>;

  BonusService();
  void Reset() override { _run = std::make_shared<Run>(); }
  void Dispose() override { _isDisposed = true; }

  BonusPtr GetBonus(const std::string& type, const std::string& subType) const override;
  BonusPtr FirstOfKind(BonusKindTest isOfKind, const std::string& subType) const override;
  BonusList All() const override { return _bonuses; }

  CollectTask CollectBonuses(std::vector<std::string> bonusTypes, CancellationToken cancellation) override;
  Task<std::shared_ptr<api::bonuses::IBonusesStatusResponse>> RefreshBonuses(CancellationToken cancellation) override;
  Task<std::shared_ptr<api::bonuses::ISkipCooldownResponse>> SkipCooldown(std::string bonusType,
                                                                          CancellationToken cancellation) override;

 private:
  // The time between two soft restarts.
  struct Run {
    int CollectsInFlight = 0;
  };

  CollectTask CollectStored(BonusPtr bonus, CancellationToken cancellation) override;
  CollectTask Collect(std::vector<std::string> bonusTypes, api::bonuses::BonusCollectRequestDataParams body,
                      CancellationToken cancellation);
  // Ends with a cancellation if the client restarts before the response arrives or fails. Another account may be signed
  // in by then, which must not get the bonuses and the balance of this one.
  template <class T>
  Task<T> DuringThisRun(Task<T> response);
  void Publish(const std::optional<BonusList>& bonuses, const std::shared_ptr<api::shared::IPlayer>& player);

  void OnBonuses(const BonusList& bonuses);
  void OnUpdateNotification(const std::shared_ptr<api::bonuses::IBonusUpdateNotification>& notification);
  void Merge(const BonusList& bonuses);

  network::IDataRouterService& _router = Inject<network::IDataRouterService>();
  api::bonuses::IBonusesApi& _api = Inject<api::bonuses::IBonusesApi>();
  BonusReminders _reminders;

  BonusList _bonuses;  // one for each type and subtype
  std::shared_ptr<Run> _run = std::make_shared<Run>();
  bool _isDisposed = false;
};

}  // namespace qs::bonuses
