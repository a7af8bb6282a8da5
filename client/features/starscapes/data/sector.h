/*
 * Declares the sector, the part of the star map that owns its constellations and sums up their
 * state. Status and gems come from the backend at first and are worked out again from the
 * constellations when a purchase raises their events. Responses change a sector in place and
 * silently.
 */
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "client/features/starscapes/data/constellation.h"

namespace qs::starscapes {

enum class SectorStatus { Incomplete, Completed };

class Sector final : public Object {
 public:
  explicit Sector(int id) : _id(id) {}

  // Mutable, so that those who only get a const Sector can still subscribe.
  mutable Event<const Sector&> StatusUpdated;  // its last constellation was completed
  mutable Event<const Sector&> GemsSufficientUpdated;

  int Id() const { return _id; }
  const std::string& Name() const { return _name; }
  const std::string& Shape() const { return _shape; }  // names its layout and art
  SectorStatus Status() const { return _status; }
  bool IsCompleted() const { return _status == SectorStatus::Completed; }
  bool AreGemsSufficient() const { return _areGemsSufficient; }
  // Empty until the sector was loaded; without stars until each was loaded itself.
  const ConstellationList& Constellations() const { return _constellations; }

  // Kept only in this object: no response sets or clears it.
  bool ExploredAnimationSeen() const { return _exploredAnimationSeen; }
  void SetExploredAnimationSeen() { _exploredAnimationSeen = true; }

  void Update(const api::starscapes::ISector& sector);
  void Update(const api::starscapes::ISectorResponse& response);
  void Update(const api::starscapes::IConstellationResponse& response);
  void UnlockPlanet(const UnlockedPlanetData& planet);

 private:
  // New constellations must come from here, as this also subscribes the sector to their events.
  std::shared_ptr<Constellation> FindOrAddConstellation(int id);
  void OnConstellationCompleted(const Constellation&);
  void OnConstellationGemsSufficientUpdated(const Constellation&);

  const int _id;
  std::string _name;
  std::string _shape;
  SectorStatus _status = SectorStatus::Incomplete;
  bool _areGemsSufficient = false;
  bool _exploredAnimationSeen = false;
  ConstellationList _constellations;
};

using SectorList = std::vector<std::shared_ptr<Sector>>;

}  // namespace qs::starscapes
