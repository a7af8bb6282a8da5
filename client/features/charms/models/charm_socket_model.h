#pragma once

#include <memory>
#include <optional>

#include "api/charms/forward.h"
#include "api/missions/forward.h"
#include "base/container.h"
#include "base/event.h"
#include "base/time.h"
#include "client/core/wiring/model.h"

namespace qs::app {
class IServerTimeProvider;
class ITimeManager;
}  // namespace qs::app
namespace qs::network {
class IDataRouterService;
}

namespace qs::charms {

class CharmData;
class CharmsAnalyticsModel;
class CharmsBoostModel;
struct WrappedCharmBoost;

enum class CharmStatusType {
  Unknown,  // the socket is empty
  NotStarted,
  InProgress,     // charging
  InBoostActive,  // charged
  InCooldown      // the boost is over, and the charm rests
};

// The charm in the socket: its status, its charge and its cooldown. The backend reports them with each round. Between
// two reports this model drains the charge and counts the cooldown down.
class CharmSocketModel final : public Model {
 public:
  void Initialize() override;
  // Empties the socket. Also called when another charm is put in, or this one is taken out.
  void Reset() override;

  Event<CharmStatusType> CharmStatusChanged;  // also if it is the same again
  Event<float> ChargeProgressChanged;
  Event<TimeSpan> OnCooldownTimeChanged;  // the time left, in every frame

  const std::shared_ptr<CharmData>& ActiveCharm() const { return _activeCharm; }  // null if the socket is empty
  CharmStatusType CharmStatus() const { return _status; }
  float ChargeProgress() const { return _chargeProgress; }  // 1 is full; can exceed 1

  void UpdateSocket(std::shared_ptr<CharmData> charm, const api::charms::ICharmSocket& socket);

 private:
  void OnSocketProgress(const std::shared_ptr<api::charms::ICharmSocketProgressPush>& push);
  void ApplyProgress(const std::shared_ptr<api::charms::ICharmChargingProgress>& progress);
  void ApplyDepletion();
  void SetStatus(CharmStatusType status);
  void LogChargeCompleted(const api::charms::ICharmSocketProgressPush& push, const WrappedCharmBoost* boost);
  void OnBoostExpired();
  void OnTimeChanged(float);
  void UpdateCooldownTime();
  bool HasUncountedBoostEnded() const;

  network::IDataRouterService& _router = Inject<network::IDataRouterService>();
  app::IServerTimeProvider& _serverTime = Inject<app::IServerTimeProvider>();
  app::ITimeManager& _frames = Inject<app::ITimeManager>();
  CharmsAnalyticsModel& _analytics = Inject<CharmsAnalyticsModel>();
  CharmsBoostModel& _boosts = Inject<CharmsBoostModel>();
  std::shared_ptr<CharmData> _activeCharm;
  CharmStatusType _status = CharmStatusType::Unknown;
  float _chargeProgress = 0;
  std::optional<DateTime> _cooldownEnd;
  std::shared_ptr<api::missions::IMissionObjectiveTarget> _target;
};

// How full a charging target is, from 0 to 1 or more.
float ChargeProgress(const api::missions::IMissionObjectiveTarget& target);
// The charge drains in steps. Subtracts those since the backend last did.
float ChargeProgress(const api::missions::IMissionObjectiveTarget& target, DateTime now);

}  // namespace qs::charms
