#include <fstream>
#include <iostream>
#include <sstream>

#include "tools/apigen/emit.h"

// apigen DESCRIPTION FOLDER DEPFILE: turns one OpenAPI description into the C++ files of its package.
namespace {

// An unchanged file keeps its modification time, so that it triggers no rebuild.
void WriteIfChanged(const std::filesystem::path& path, const std::string& text) {
  std::ifstream old(path, std::ios::binary);
  std::ostringstream before;
  if (old) before << old.rdbuf();
  if (old && before.str() == text) return;
  std::ofstream file(path, std::ios::binary);
  file << text;
  if (!file.flush()) throw std::runtime_error("cannot write " + path.string());
}

void Run(const std::filesystem::path& description, const std::filesystem::path& folder, const std::string& depfile) {
  const apigen::Package package = apigen::ReadDescription(description);
  std::filesystem::create_directories(folder);
  WriteIfChanged(folder / "forward.h", EmitForward(package));
  WriteIfChanged(folder / "records.h", EmitRecords(package));
  WriteIfChanged(folder / "records.cpp", EmitTables(package));
  WriteIfChanged(folder / "client.h", EmitClientHeader(package));
  WriteIfChanged(folder / "client.cpp", EmitClientSource(package));

  std::ofstream dependencies(depfile);
  dependencies << (folder / "forward.h").string() << ":";
  for (const auto& file : package.Files) dependencies << " " << std::filesystem::absolute(file).string();
  dependencies << "\n";
}

}  // namespace

int main(int count, char** arguments) {
  if (count != 4) {
    std::cerr << "usage: apigen DESCRIPTION FOLDER DEPFILE\n";
    return 2;
  }
  try {
    Run(arguments[1], arguments[2], arguments[3]);
    return 0;
  } catch (const std::exception& failure) {
    std::cerr << failure.what() << "\n";
  }
  return 1;
}
