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

// The base of backends that answer out of files:
//
//   return CreateFakeResponseTask<IGameUpdate, GameUpdate>("game_update.json", token);
//
// A file that is missing or doesn't fit fails the call itself, so that whoever tries things out sees where.
class BaseMockApi : public Object {
 public:
  // Where the files lie, with "{0}" for a file's name; empty when that is a path already.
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

  // For a contract that no description has, and that reads itself: void FromJson(const Json&).
  template <class Interface, class Contract>
  std::shared_ptr<IPromise<std::shared_ptr<Interface>>> CreateFakeCoreResponse(const std::string& fileName) const {
    return Answer<Interface, Contract>(utils::JSonHelper(_pathFormat).ReadFromFile(fileName));
  }
  template <class Interface, class Contract>
  std::shared_ptr<IPromise<std::shared_ptr<Interface>>> CreateFakeOrvResponse(const std::string& fileName) const {
    return CreateFakeCoreResponse<Interface, Contract>(fileName);
  }
  // The same out of what LoadFakeResponse finds.
  template <class Interface, class Contract>
  std::shared_ptr<IPromise<std::shared_ptr<Interface>>> CreateFakeCoreResponseFromRawJson(
      const std::string& fileName) const {
    return Answer<Interface, Contract>(Json::Parse(LoadFakeResponse(fileName)));
  }

  // From the disk, or from an address for a path with "://".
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
