#pragma once

#include <memory>

#include "base/container.h"
#include "base/exception.h"
#include "base/type_key.h"

namespace qs {

class PlatformException : public ExceptionOf<PlatformException> {
  using ExceptionOf::ExceptionOf;
};

// The device's services, each behind an interface: files, requests, Java classes and so on. The program installs the
// real ones at startup, and tests install fakes. Objects that the container constructs get them injected; scene
// components get them from this class.
class Platform {
 public:
  template <class T>
  static void Use(std::shared_ptr<T> service) {
    Set(TypeKey::Of<T>(), {std::move(service), [](Container& container, const std::shared_ptr<void>& service) {
                             container.Instance(std::static_pointer_cast<T>(service));
                           }});
  }

  // Throws PlatformException when nothing was installed.
  template <class T>
  static T& Get() {
    return *Share<T>();
  }
  template <class T>
  static std::shared_ptr<T> Share() {
    return std::static_pointer_cast<T>(Find(TypeKey::Of<T>()));
  }

  static void Clear();

  // Binds the installed services in the container.
  static void BindTo(Container& container);

 private:
  struct Service {
    std::shared_ptr<void> Instance;
    void (*Bind)(Container&, const std::shared_ptr<void>&) = nullptr;
  };
  struct Registry;

  static Registry& Installed();
  static void Set(TypeKey type, Service service);
  static std::shared_ptr<void> Find(TypeKey type);
};

}  // namespace qs
