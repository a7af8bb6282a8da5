#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "api/crm/forward.h"
#include "base/object.h"
#include "base/time.h"

namespace qs::crm {

// Remembers across program runs when the player first saw each banner or tile whose time counts from then. The file
// holds one JSON object for each of them, separated by "|".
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
  void Clear();

 private:
  void Load();
  void Save() const;

  const std::string _path;
  std::map<std::string, Entry> _entries;  // by offer id
};

}  // namespace qs::crm
