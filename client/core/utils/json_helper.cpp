#include "client/core/utils/json_helper.h"

#include <memory>

#include "base/format.h"
#include "base/log/log.h"
#include "engine/files/files.h"
#include "engine/net/web_request.h"
#include "engine/platform.h"
#include "engine/waits.h"

namespace qs::utils {
namespace {

bool IsAddress(const std::string& path) { return path.find("://") != std::string::npos; }

// The pointer is shared because the wait condition in LoadJsonAsync holds the request too.
std::shared_ptr<WebRequest> StartLoading(const std::string& address) {
  auto loader = std::make_shared<WebRequest>(address);
  loader->Send();
  Log::Info(nullptr, "Waiting for loader to be done for file " + address);
  return loader;
}

// A failed request throws its error text, and its body is never decoded.
std::string TextOf(const WebAnswer& answer) {
  if (answer.Result != WebRequestResult::Success) throw IoException(answer.Error);
  return DecodeText(answer.Body);
}

}  // namespace

Json JSonHelper::ReadFromFile(const std::string& fileName) const {
  // With the format "Data/{0}.json", the name "shop" reads "Data/shop.json".
  const bool isPath = _baseDirectoryPathFormat.empty();
  return Json::Parse(ReadJsonFromFile(isPath ? fileName : Format(_baseDirectoryPathFormat, fileName)));
}

std::string JSonHelper::LoadJson(const std::string& path) {
  if (!IsAddress(path)) return ReadJsonFromFile(path);
  const auto loader = StartLoading(path);
  loader->WaitUntilDone();
  return TextOf(loader->Answer());
}

Task<std::string> JSonHelper::LoadJsonAsync(std::string path) {
  const auto loader = StartLoading(IsAddress(path) ? path : "file://" + path);
  co_await WaitUntil([loader] { return loader->IsDone(); });
  co_return TextOf(loader->Answer());
}

std::string JSonHelper::ReadJsonFromFile(const std::string& path) { return Platform::Get<IFiles>().ReadText(path); }

void JSonHelper::WriteJsonToFile(const std::string& json, const std::string& path) {
  Platform::Get<IFiles>().Write(path, json);
}

}  // namespace qs::utils
