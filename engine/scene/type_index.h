#pragma once

#include <algorithm>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "base/exception.h"

namespace qs {

// Classes by the names that templates use: "TopBarView", or in full "qs::topbar::TopBarView" where several share the
// short one.
template <class Type>
class TypeIndex {
 public:
  bool Add(const Type& type) {
    _byName[type.Key().FullName()] = &type;
    const auto [found, isNew] = _byName.emplace(type.Key().Name(), &type);
    if (!isNew && found->second != &type) found->second = nullptr;
    return true;
  }

  // Returns null if there is no such class. Throws ArgumentException if several classes have that name.
  const Type* Find(std::string_view name) const {
    const auto found = _byName.find(std::string(name));
    if (found == _byName.end()) return nullptr;
    if (!found->second) throw ArgumentException("several classes are named " + found->first + "; use the full name");
    return found->second;
  }

  // Sorted by full name.
  std::vector<const Type*> All() const {
    std::vector<const Type*> all;
    for (const auto& [name, type] : _byName) {
      if (type && name == type->Key().FullName()) all.push_back(type);
    }
    std::ranges::sort(all, {}, [](const Type* each) { return each->Key().FullName(); });
    return all;
  }

 private:
  std::unordered_map<std::string, const Type*> _byName;  // null for an ambiguous name
};

}  // namespace qs
