/*
 * Lets callers keep booleans in the persistent store, with a default of their own for keys that
 * are missing.
 */
#pragma once

#include <cstdint>
#include <string>

#include "client/core/app/persistent_store_model.h"

namespace qs::app {

// Stores booleans as the integers 1 and 0.
struct PersistentStoreModelExtension {
  static bool ReadBool(IPersistentStoreModel& store, const std::string& key, bool defaultValue = false) {
    std::int64_t number = 0;
    // Any number except 0 reads as true. The default applies only to a missing key, so a stored 0
    // gives false even if the default is true.
    return store.GetValueWithKey(key, number) ? number != 0 : defaultValue;
  }
  static void WriteBool(IPersistentStoreModel& store, const std::string& key, bool value) {
    // The int takes the store's integral overload and is kept as an int64, the same kind that
    // ReadBool() asks for.
    store.AddOrUpdateKeyAndValue(key, value ? 1 : 0);
  }
};

}  // namespace qs::app
