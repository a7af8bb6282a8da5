#pragma once

#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

#include "base/object.h"

namespace qs {
class FakeJavaBridge;
}

namespace qs::sandbox {

class IPhoneQuestion;

// What the client finds on an Android phone besides the device itself: the Java classes that it calls, the SDKs
// of other companies, and the applications behind them. phone.cpp lists them.
class Phone final : public Object {
 public:
  // The folder is the client's own. What the applications remember is kept there too.
  Phone(const std::shared_ptr<FakeJavaBridge>& java, const std::string& folder);

  // One of the applications: phone.Get<PlayStore>().
  template <class T>
  T& Get() const {
    return static_cast<T&>(*_parts.at(TypeKey::Of<T>()));
  }

  // What covers the client until the player answers it. Null if nothing does.
  IPhoneQuestion* Asked() const;

 private:
  template <class T>
  void Add(std::shared_ptr<T> part);

  std::unordered_map<TypeKey, std::shared_ptr<Object>> _parts;
  std::vector<IPhoneQuestion*> _questions;
};

}  // namespace qs::sandbox
