#pragma once

#include <memory>
#include <optional>

#include "base/container.h"
#include "base/task.h"
#include "client/core/wiring/model.h"
#include "client/features/starscapes/data/starscapes_data.h"

namespace qs::api::starscapes {
class IStarscapesApi;
}
namespace qs::app {
class IServerTimeProvider;
class ITimeManager;
}  // namespace qs::app

namespace qs::starscapes {

// The constellations of one kind that can be played for a time: which is current, and which has just ended or returned.
class StarscapesTemporalConstellationsModel : public Model {
 public:
  mutable Event<bool> GemsSufficientUpdated;  // with AreGemsSufficient

  void Reset() override;

  // Null if there is none. It can be over, if none has followed it yet. If the device's clock is behind, it begins now.
  std::shared_ptr<TemporalConstellation> CurrentConstellation() const;
  std::shared_ptr<TemporalConstellation> RevivedConstellation() const;  // may be over
  bool HasRevivedConstellation() const;
  // Compares the record, because a constellation of another kind can have the same id.
  bool IsConstellationRevivedConstellation(const Constellation& constellation) const;
  // For a planet of any constellation that can be played.
  bool AreGemsSufficient() const;
  virtual const TemporalConstellationList& TemporalConstellations() const = 0;

  // The one whose planets the shop sells.
  const std::shared_ptr<TemporalConstellation>& ActiveShopConstellation() const { return _activeShop; }
  void SetActiveShopConstellation(std::shared_ptr<TemporalConstellation> constellation);

  virtual Task<> LoadTemporalConstellations() = 0;
  // Call it when the time of the current constellation is over.
  virtual void ExpireCurrentConstellation() = 0;
  // Call it once a run, when the map was loaded.
  void InitialiseStarscapes();

 protected:
  api::starscapes::IStarscapesApi& _api = Inject<api::starscapes::IStarscapesApi>();
  StarscapesData& _data = Inject<StarscapesData>();

 private:
  virtual std::optional<int> CurrentId() const = 0;
  void OnGemsSufficientUpdated(const Constellation&) { GemsSufficientUpdated(AreGemsSufficient()); }
  void OnReviveEnded();
  Task<> LoadAndTell();
  DateTime Now() const;

  app::ITimeManager& _alarms = Inject<app::ITimeManager>();
  app::IServerTimeProvider& _time = Inject<app::IServerTimeProvider>();
  std::shared_ptr<TemporalConstellation> _activeShop;
};

class StarscapesSeasonalConstellationsModel final : public StarscapesTemporalConstellationsModel {
 public:
  const TemporalConstellationList& TemporalConstellations() const override { return _data.SeasonalConstellations(); }
  Task<> LoadTemporalConstellations() override;
  void ExpireCurrentConstellation() override { _data.ResetCurrentConstellation(); }

 private:
  std::optional<int> CurrentId() const override { return _data.CurrentSeasonalConstellationId(); }
};

class StarscapesThemedConstellationsModel final : public StarscapesTemporalConstellationsModel {
 public:
  const TemporalConstellationList& TemporalConstellations() const override { return _data.ThemedConstellations(); }
  Task<> LoadTemporalConstellations() override;
  void ExpireCurrentConstellation() override { _data.ResetCurrentThemedConstellation(); }

 private:
  std::optional<int> CurrentId() const override { return _data.CurrentThemedConstellationId(); }
};

}  // namespace qs::starscapes
