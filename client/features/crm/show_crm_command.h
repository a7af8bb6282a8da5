#pragma once

#include <memory>

#include "base/callback.h"

namespace qs {
class Texture;
}

namespace qs::crm {

class ICrmItem;

// Opens the popup of a CRM. Gives the CRM up if that is impossible.
class IShowCrmCommand {
 public:
  virtual ~IShowCrmCommand() = default;
  // With a texture, the popup shows that instead of the CRM's own image. `onShow` is called when the popup is shown or
  // the CRM is given up.
  virtual void Execute(std::shared_ptr<ICrmItem> item, std::shared_ptr<Texture> secondaryTexture = nullptr,
                       Action onShow = nullptr) = 0;
};

// Closes a CRM that cannot be shown, so that the next one can come.
class ICloseCrmOnFailureCommand {
 public:
  virtual ~ICloseCrmOnFailureCommand() = default;
  virtual void Execute(std::shared_ptr<ICrmItem> item) = 0;
};

}  // namespace qs::crm
