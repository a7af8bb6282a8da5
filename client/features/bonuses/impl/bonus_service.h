/*
 * Declares the store of the player's bonuses and the requests that change it. The public methods
 * read the store or start a request; the private ones carry a response through the router and back
 * into the store. The counters keep overlapping requests apart. They are plain fields without a
 * lock, so calls and answers must come on one thread.
 */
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

// Every list of bonuses arrives through the data router, including those of the service's own requests.
class BonusService final : public Model, public IBonusService {
 public:
  using BonusPtr = std::shared_ptr<api::bonuses::IBonus>;
  using BonusList = network::RecordList<api::bonuses::IBonus>;

  BonusService();
  void Reset() override;

  BonusPtr GetBonus(const std::string& type, const std::string& subType) const override;
  BonusPtr FirstOfKind(BonusKindTest isOfKind, const std::string& subType) const override;
  // Returns a copy of the list that shares its records, so a later merge does not change the
  // caller's list.
  BonusList All() const override { return _bonuses; }

  CollectTask CollectBonuses(std::vector<std::string> bonusTypes, CancellationToken cancellation) override;
  Task<std::shared_ptr<api::bonuses::IBonusesStatusResponse>> RefreshBonuses(CancellationToken cancellation) override;
  Task<std::shared_ptr<api::bonuses::ISkipCooldownResponse>> SkipCooldown(std::string bonusType,
                                                                          CancellationToken cancellation) override;
  bool IsUpToDate() const override { return _isUpToDate; }

 private:
  // A null bonus makes the task fail, so the result of a lookup can be passed straight in.
  CollectTask CollectStored(BonusPtr bonus, CancellationToken cancellation) override;
  CollectTask Collect(std::vector<std::string> bonusTypes, api::bonuses::BonusCollectRequestDataParams body,
                      CancellationToken cancellation);
  // Publishes the response to a request that changes bonuses on the backend.
  template <class Response>
  Task<Response> Follow(Task<Response> request);
  void Publish(const std::optional<BonusList>& bonuses, const std::shared_ptr<api::shared::IPlayer>& player);

  void OnBonuses(const BonusList& bonuses);
  void OnUpdateNotification(const std::shared_ptr<api::bonuses::IBonusUpdateNotification>& notification);
  void Merge(const BonusList& bonuses);

  network::IDataRouterService& _router = Inject<network::IDataRouterService>();
  api::bonuses::IBonusesApi& _api = Inject<api::bonuses::IBonusesApi>();
  BonusReminders _reminders;

  BonusList _bonuses;  // one for each type and subtype
  // While it is above 0, a list adds to the store instead of replacing it.
  int _collectsInFlight = 0;
  // False after a collect or a skipped cooldown whose result did not arrive, until the next
  // refresh or reset.
  bool _isUpToDate = true;
  // Numbers the refreshes in the order of sending.
  int _refreshes = 0;
  int _lastRefresh = 0;  // the latest of those that have arrived
};

}  // namespace qs::bonuses
