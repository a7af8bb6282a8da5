#pragma once

#include <memory>
#include <string>

#include "engine/net/online_services.h"

namespace qs {

class IFiles;

// Replaces the vendor's online services with a local file: one JSON object with a configuration for each environment.
// The file is read again on every fetch.
class OfflineServices final : public IOnlineServices {
 public:
  OfflineServices(std::shared_ptr<IFiles> files, std::string path);

  Task<> Initialize() override { co_return; }
  bool IsSignedIn() const override { return true; }
  Task<> SignInAnonymously() override { co_return; }

  void SetEnvironment(std::string id) override { _environment = std::move(id); }
  Task<Json> FetchConfiguration() override;

 private:
  std::shared_ptr<IFiles> _files;
  std::string _path;
  std::string _environment;
};

}  // namespace qs
