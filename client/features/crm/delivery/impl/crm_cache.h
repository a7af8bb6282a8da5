#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "api/crm/forward.h"
#include "base/object.h"
#include "base/ordered_map.h"
#include "base/time.h"

namespace qs::crm {

// Remembers across program runs when the player first saw each banner or tile whose time counts from then. The file
// holds one JSON object for each of them, separated by "|". Each names the game account, which may have changed when
// the program starts again.
class CrmCache final : public Object {
 public:
  struct Entry {
    std::shared_ptr<api::crm::ICrm> Crm;
    DateTime FirstShown;
  };

  CrmCache();

  std::optional<DateTime> FirstShown(const std::string& offerId) const;
  std::vector<Entry> Entries() const;

  void Store(std::shared_ptr<api::crm::ICrm> crm, DateTime firstShown);
  void Remove(const std::string& offerId);
  // Forgets what another game account has seen.
  void SetOwner(const std::string& gameAccountId);

 private:
  void Load();
  void Save() const;
  std::string WriteEntry(const Entry& entry) const;
  void ReadEntry(std::string_view text);

  const std::string _path;
  OrderedMap<std::string, Entry> _entries;  // by offer id, in the order in which they were first shown
  std::string _owner;                       // a game account id, empty until it is known
};

}  // namespace qs::crm
