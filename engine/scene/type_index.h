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

  // None when there is no such class. Throws ArgumentException when several have that name.
  const Type* Find(std::string_view name) const {
    const auto found = _byName.find(std::string(name));
    if (found == _byName.end()) return nullptr;
    if (!found->second) throw ArgumentException("several classes are named " + found->first + "; use the full name");
    return found->second;
  }

  // By their full names.
  std::vector<const Type*> All() const {
    std::vector<const Type*> all;
    for (const auto& [name, type] : _byName) {
      if (type && name == type->Key().FullName()) all.push_back(type);
    }
    std::ranges::sort(all, {}, [](const Type* each) { return each->Key().FullName(); });
    return all;
  }

 private:
  std::unordered_map<std::string, const Type*> _byName;  // none for a name that several share
};

}  // namespace qs
