/*
 * Makes textures from the bytes that came with a CRM. A missing asset and one that can't be
 * decoded share one failure path, with a different message for each, and the caller chooses the
 * error to report.
 */
#include "client/features/crm/routing/impl/crm_texture_reader.h"

#include <string>

#include "base/exception.h"
#include "base/log/log.h"
#include "client/core/errors/error_reporter.h"
#include "client/core/utils/screen/texture_2d_loader.h"
#include "client/features/crm/crm_item.h"

namespace qs::crm {

bool CrmTextureReader::HasSecondaryTexture(const ICrmItem& item) {
  const auto assets = item.Assets();
  return assets && assets->size() > kSecondaryTexture;
}

std::shared_ptr<Texture> CrmTextureReader::Read(const ICrmItem& item, int index, const errors::CataloguedError& failure,
                                                errors::IErrorReporter& reporter) {
  const auto assets = item.Assets();
  std::string message = "Could not get bytes from CRM asset.";
  // ssize is signed like index, so the two compare without a conversion. With one asset, the
  // secondary index gives 1 < 1, which is false and leads to the report.
  if (assets && index < std::ssize(*assets)) {
    auto texture = Make<Texture>(1, 1);
    if (utils::Texture2DLoader::SafeLoadImage(*texture, assets->at(index))) return texture;
    message = "Could not safe load texture";
  }
  message += " crm: " + item.OfferId();
  Log::Warn("CrmTextureReader", "{0}", message);
  reporter.ReportNewRelicHandledException(failure().CloneWithException(std::make_exception_ptr(Exception(message))),
                                          errors::ErrorSeverity::Silent);
  return nullptr;
}

}  // namespace qs::crm
