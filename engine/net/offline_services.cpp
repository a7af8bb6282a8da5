/*
 * Fetches a configuration by parsing the file and indexing it with the environment set last, so
 * SetEnvironment comes first.
 */
#include "engine/net/offline_services.h"

#include <utility>

#include "engine/files/files.h"

namespace qs {

OfflineServices::OfflineServices(std::shared_ptr<IFiles> files, std::string path)
    : _files(std::move(files)), _path(std::move(path)) {}

Task<Json> OfflineServices::FetchConfiguration() { co_return Json::Parse(_files->ReadText(_path))[_environment]; }

}  // namespace qs
