#pragma once

#include <memory>
#include <string>

#include "base/container.h"
#include "client/core/device/application_context.h"
#include "client/core/utils/local_storage.h"

namespace qs::device {

// Keeps its values in the platform layer's store, next to the player's token.
class LocalStorage final : public Object, public utils::ILocalStorage {
 public:
  int GetInt(const std::string& key, int otherwise) const override;
  void SetInt(const std::string& key, int value) override;
  // Secrets are recognised by their keys and never stored as plain text.
  std::string GetString(const std::string& key, const std::string& otherwise) const override;
  void SetString(const std::string& key, const std::string& value) override;
  void DeleteKey(const std::string& key) override;
  bool HasKey(const std::string& key) const override;
  void Save() override;

  // Real numbers are not supported: both methods throw NotImplementedException.
  float GetFloat(const std::string& key, float otherwise) const;
  void SetFloat(const std::string& key, float value);

 private:
  const std::shared_ptr<IPersistentStore> _persistentStore = Inject<IApplicationContext>().PersistentStore();
};

}  // namespace qs::device
