#pragma once

#include <memory>
#include <string>
#include <vector>

#include "client/features/starscapes/data/star.h"
#include "client/features/starscapes/data/unlocked_planet_data.h"

namespace qs::starscapes {

class Sector;

enum class ConstellationStatus { Incomplete, Completed };
// Seasonal and themed constellations can be played for a time, and belong to no sector.
enum class TemporalConstellationType { Regular, Seasonal, Themed };

class Constellation : public Object {
 public:
  Constellation(int id, std::weak_ptr<Sector> sector) : _id(id), _sector(std::move(sector)) {}

  mutable Event<const Constellation&> StatusUpdated;  // its last star was completed
  mutable Event<const Constellation&> GemsSufficientUpdated;

  int Id() const { return _id; }
  const std::string& Name() const { return _name; }
  const std::string& Shape() const { return _shape; }  // names its art
  const std::string& Image() const { return _image; }
  std::shared_ptr<Sector> GetSector() const { return _sector.lock(); }  // null for a seasonal or themed constellation
  virtual TemporalConstellationType Type() const { return TemporalConstellationType::Regular; }
  bool IsTemporal() const { return Type() != TemporalConstellationType::Regular; }
  ConstellationStatus Status() const { return _status; }
  bool IsCompleted() const { return _status == ConstellationStatus::Completed; }
  bool HideRewards() const { return _hideRewards; }
  bool AreGemsSufficient() const { return _areGemsSufficient; }
  const StarList& Stars() const { return _stars; }
  const RewardList& Rewards() const { return _rewards; }
  // The ids of the constellations that depend on this one.
  const std::vector<int>& Dependencies() const { return _dependencies; }

  void Update(const api::starscapes::IConstellation& constellation);
  void Update(const api::starscapes::IDependency& dependency);
  void UnlockPlanet(const UnlockedPlanetData& planet);

 protected:
  // What every kind of constellation has on the wire.
  template <class Source>
  void UpdateFrom(const Source& constellation);

 private:
  void OnStarCompleted(const Star&);
  void OnStarGemsSufficientUpdated(const Star&);

  const int _id;
  const std::weak_ptr<Sector> _sector;
  std::string _name;
  std::string _shape;
  std::string _image;
  ConstellationStatus _status = ConstellationStatus::Incomplete;
  bool _hideRewards = false;
  bool _areGemsSufficient = false;
  StarList _stars;
  RewardList _rewards;
  std::vector<int> _dependencies;
};

using ConstellationList = std::vector<std::shared_ptr<Constellation>>;

}  // namespace qs::starscapes
