#pragma once

#include <memory>

namespace qs {
class Texture;
}
namespace qs::errors {
class CataloguedError;
class IErrorReporter;
}  // namespace qs::errors

namespace qs::crm {

class ICrmItem;

// A CRM has the picture of its popup, banner or tile, and perhaps a second one.
inline constexpr int kPrimaryTexture = 0;
inline constexpr int kSecondaryTexture = 1;

struct CrmTextureReader {
  static bool HasSecondaryTexture(const ICrmItem& item);
  // Returns null if the picture is missing or unreadable, and reports that under the given error. The player sees no
  // popup about it.
  static std::shared_ptr<Texture> Read(const ICrmItem& item, int index, const errors::CataloguedError& failure,
                                       errors::IErrorReporter& reporter);
};

}  // namespace qs::crm
