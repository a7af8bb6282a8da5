#pragma once

#include <memory>
#include <string>
#include <utility>

#include "api/runtime/reader.h"
#include "base/cancellation.h"
#include "base/promise_utils.h"
#include "base/task.h"
#include "client/core/utils/json_helper.h"

namespace qs::debug {

// Base class of mock backends that read their responses from files:
//
//   return CreateFakeResponseTask<IGameUpdate, GameUpdate>("game_update.json", token);
//
// A missing or invalid file makes the call itself throw, so that the developer sees where it happened.
class BaseMockApi : public Object {
 public:
  // The format of the files' paths, with "{0}" for the file name; empty if the names are full paths.
  explicit BaseMockApi(std::string pathFormat = {}) : _pathFormat(std::move(pathFormat)) {}

  template <class Interface, class Contract>
  std::shared_ptr<IPromise<std::shared_ptr<Interface>>> CreateFakeResponse(const std::string& fileName) const {
    return FulfilledPromise<std::shared_ptr<Interface>>(api::Read<Contract>(LoadFakeResponse(fileName)));
  }

  template <class Interface, class Contract>
  Task<std::shared_ptr<Interface>> CreateFakeResponseTask(const std::string& fileName,
                                                          const CancellationToken& token = {}) const {
    std::shared_ptr<Interface> answer = api::Read<Contract>(LoadFakeResponse(fileName));
    token.ThrowIfCancelled();
    return Task<std::shared_ptr<Interface>>::FromResult(std::move(answer));
  }

  // For a contract without an API description, which parses itself with void FromJson(const Json&).
  template <class Interface, class Contract>
  std::shared_ptr<IPromise<std::shared_ptr<Interface>>> CreateFakeCoreResponse(const std::string& fileName) const {
    return Answer<Interface, Contract>(utils::JSonHelper(_pathFormat).ReadFromFile(fileName));
  }
  template <class Interface, class Contract>
  std::shared_ptr<IPromise<std::shared_ptr<Interface>>> CreateFakeOrvResponse(const std::string& fileName) const {
    return CreateFakeCoreResponse<Interface, Contract>(fileName);
  }
  // The same, but reads the JSON with LoadFakeResponse.
  template <class Interface, class Contract>
  std::shared_ptr<IPromise<std::shared_ptr<Interface>>> CreateFakeCoreResponseFromRawJson(
      const std::string& fileName) const {
    return Answer<Interface, Contract>(Json::Parse(LoadFakeResponse(fileName)));
  }

  // Reads from disk, or from a URL if the path contains "://".
  std::string LoadFakeResponse(const std::string& fileName) const;

 private:
  template <class Interface, class Contract>
  static std::shared_ptr<IPromise<std::shared_ptr<Interface>>> Answer(const Json& data) {
    const auto answer = std::make_shared<Contract>();
    answer->FromJson(data);
    return FulfilledPromise<std::shared_ptr<Interface>>(answer);
  }

  const std::string _pathFormat;
};

}  // namespace qs::debug
