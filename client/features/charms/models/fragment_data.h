#pragma once

#include <cstdint>
#include <memory>
#include <vector>

namespace qs::charms {

class CharmData;

// Fragments of one charm that a summon has granted.
struct FragmentData {
  std::shared_ptr<charms::CharmData> CharmData;
  std::int64_t FragmentsAmount = 0;
  bool IsNewCharm = false;  // the player did not own the charm before
};

// What an upgrade has changed about one charm. The charm itself already has its new values.
struct SummaryFragmentData {
  // Reads the charm's old values, so call it before the upgrade is applied.
  static std::shared_ptr<SummaryFragmentData> Of(std::shared_ptr<charms::CharmData> charm, bool hasNextLevel);

  bool IsNewCharm() const { return HasNextLevel && CharmPreUpdateLevel == 0; }
  // The fragments that the charm has got, or that have waited for it.
  int AddedFragments() const;
  bool HasNews() const { return HasNextLevel || NewUsesAmount > 0 || AddedFragments() > 0; }

  std::shared_ptr<charms::CharmData> CharmData;
  int OldFragmentsAmount = 0;
  int OldMaxFragmentAmount = 0;
  bool HasNextLevel = false;  // the upgrade has raised the charm's level
  int CharmPreUpdateLevel = 0;
  int NewUsesAmount = 0;  // bought with surplus fragments
  int FragmentsTradedAmount = 0;
  int MaxUsesAddedFragments = 0;  // went to a charm that already had all its uses
};

// Several steps of a summon write into the same records.
using FragmentList = std::vector<std::shared_ptr<FragmentData>>;
using SummaryFragmentList = std::vector<std::shared_ptr<SummaryFragmentData>>;

}  // namespace qs::charms
