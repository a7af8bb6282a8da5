#pragma once

#include <string>

#include "base/collections/bindable_property.h"
#include "base/task.h"
#include "base/time.h"

namespace qs::app {

// The application as a whole: how it starts with the backend, and how it ends.
class IApplicationModel {
 public:
  virtual ~IApplicationModel() = default;

  // Empty until the first answer of the backend.
  virtual const std::string& TermsAndConditionsUrl() const = 0;
  virtual const std::string& PrivatePolicyUrl() const = 0;

  virtual DateTime ServerTime() const = 0;

  // Whether the loading is done. False again after every soft restart.
  virtual bool IsAppInitialized() const = 0;
  virtual void SetApplicationInitialized(bool isInitialized) = 0;

  virtual collections::IBindableProperty<std::string>& PreviousLocation() = 0;

  // Installs and initialises with the backend, whose answer reaches the features before this ends. Throws
  // AccountStatusException for a blocked account.
  virtual Task<> Startup() = 0;
  // Gives what is under way a second to end.
  virtual void QuitApplication() = 0;
};

}  // namespace qs::app
