/*
 * Turns a response's file name into a path and loads the JSON text found there.
 */
#include "client/core/debug/base_mock_api.h"

#include "base/format.h"

namespace qs::debug {

std::string BaseMockApi::LoadFakeResponse(const std::string& fileName) const {
  return utils::JSonHelper::LoadJson(_pathFormat.empty() ? fileName : Format(_pathFormat, fileName));
}

}  // namespace qs::debug
