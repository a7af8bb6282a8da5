#pragma once

#include <memory>
#include <string>

#include "base/container.h"
#include "client/core/device/application_context.h"
#include "client/core/utils/local_storage.h"

namespace qs::device {

// Lies in the store of the platform's services, beside the player's token.
class LocalStorage final : public Object, public utils::ILocalStorage {
 public:
  int GetInt(const std::string& key, int otherwise) const override;
  void SetInt(const std::string& key, int value) override;
  // Secrets are told from other texts by their keys, and never stored in clear.
  std::string GetString(const std::string& key, const std::string& otherwise) const override;
  void SetString(const std::string& key, const std::string& value) override;
  void DeleteKey(const std::string& key) override;
  bool HasKey(const std::string& key) const override;
  void Save() override;

  // It keeps no real numbers: both throw NotImplementedException.
  float GetFloat(const std::string& key, float otherwise) const;
  void SetFloat(const std::string& key, float value);

 private:
  const std::shared_ptr<IPersistentStore> _persistentStore = Inject<IApplicationContext>().PersistentStore();
};

}  // namespace qs::device
