#pragma once

#include <memory>
#include <string>
#include <vector>

#include "api/bonuses/records.h"
#include "base/event.h"

namespace qs::bonuses {

using BonusKindTest = bool (*)(api::bonuses::IBonus&);

// Also true for the kinds that derive from T.
template <class T>
bool IsBonusOfKind(api::bonuses::IBonus& bonus) {
  return dynamic_cast<T*>(&bonus) != nullptr;
}

// The latest record of each bonus, by type and subtype, in the backend's order. To find a bonus without a subtype, pass
// BonusSubTypes::DefaultBonusSubType. A lookup that finds nothing returns null.
class IBonusStoreReader {
 public:
  virtual ~IBonusStoreReader() = default;

  Event<> BonusDataUpdated;  // raised for each list that arrives, even if nothing has changed

  virtual std::shared_ptr<api::bonuses::IBonus> GetBonus(const std::string& type, const std::string& subType) const = 0;

  // The first bonus of this kind and subtype: GetBonusWithType<ISpinWheelBonus>("general").
  template <class T>
  std::shared_ptr<T> GetBonusWithType(const std::string& subType) const {
    return std::static_pointer_cast<T>(FirstOfKind(IsBonusOfKind<T>, subType));
  }

  template <class T>
  std::vector<std::shared_ptr<T>> EnumerateBonusWithType() const {
    std::vector<std::shared_ptr<T>> found;
    for (const auto& each : All()) {
      if (IsBonusOfKind<T>(*each)) found.push_back(std::static_pointer_cast<T>(each));
    }
    return found;
  }

  virtual std::shared_ptr<api::bonuses::IBonus> FirstOfKind(BonusKindTest isOfKind,
                                                            const std::string& subType) const = 0;
  virtual std::vector<std::shared_ptr<api::bonuses::IBonus>> All() const = 0;
};

}  // namespace qs::bonuses
