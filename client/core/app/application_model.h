#pragma once

#include <string>

#include "base/collections/bindable_property.h"
#include "base/task.h"
#include "base/time.h"

namespace qs::app {

// Starts the application against the backend, and quits it.
class IApplicationModel {
 public:
  virtual ~IApplicationModel() = default;

  // Empty until the backend's first response.
  virtual const std::string& TermsAndConditionsUrl() const = 0;
  virtual const std::string& PrivatePolicyUrl() const = 0;

  virtual DateTime ServerTime() const = 0;

  // Whether the loading is done. False again after every soft restart.
  virtual bool IsAppInitialized() const = 0;
  virtual void SetApplicationInitialized(bool isInitialized) = 0;

  virtual collections::IBindableProperty<std::string>& PreviousLocation() = 0;

  // Sends the install and init requests. The features receive the response before the task completes. Throws
  // AccountStatusException for a blocked account.
  virtual Task<> Startup() = 0;
  // Gives running operations one second to finish.
  virtual void QuitApplication() = 0;
};

}  // namespace qs::app
