#pragma once

#include <string>

#include "base/json.h"
#include "base/task.h"

namespace qs::utils {

// Reads JSON from files, from the application package and from URLs.
class JSonHelper {
 public:
  // The path format for ReadFromFile, with "{0}" for the file name; empty if the names are full paths.
  explicit JSonHelper(std::string baseDirectoryPathFormat = {})
      : _baseDirectoryPathFormat(std::move(baseDirectoryPathFormat)) {}

  Json ReadFromFile(const std::string& fileName) const;
  static Json ReadFromRawJson(const std::string& json) { return Json::Parse(json); }

  // A path with "://" is loaded by the web loader, which blocks the calling thread until it is done. Throws IoException
  // if the path cannot be read.
  static std::string LoadJson(const std::string& path);
  static Json LoadJsonToObject(const std::string& path) { return Json::Parse(LoadJson(path)); }
  static Task<std::string> LoadJsonAsync(std::string path);

  static std::string ReadJsonFromFile(const std::string& path);
  static void WriteJsonToFile(const std::string& json, const std::string& path);

 private:
  const std::string _baseDirectoryPathFormat;
};

}  // namespace qs::utils
