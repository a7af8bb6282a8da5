#pragma once

#include <memory>
#include <vector>

#include "base/collections/id_map.h"

namespace qs::collectables {

template <class Record>
struct Merged {
  std::vector<std::shared_ptr<Record>> Added;
  std::vector<std::shared_ptr<Record>> Missing;  // still in the map, but no longer listed
};

// Creates the records that are new, and updates each listed one in place.
template <class Record, class Configuration, class Create>
Merged<Record> Merge(collections::IdMap<std::shared_ptr<Record>>& records,
                     const std::vector<std::shared_ptr<Configuration>>& configurations, Create create) {
  Merged<Record> merged{.Missing = records.Values()};
  for (const auto& configuration : configurations) {
    if (!configuration) continue;
    auto record = records.Find(configuration->Id);
    if (record) {
      std::erase(merged.Missing, record);
    } else {
      record = create(configuration);
      records.Set(configuration->Id, record);
      merged.Added.push_back(record);
    }
    record->Update(configuration);
  }
  return merged;
}

}  // namespace qs::collectables
