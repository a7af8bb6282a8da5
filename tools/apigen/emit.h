#pragma once

#include <filesystem>
#include <string>

#include "tools/apigen/description.h"

namespace apigen {

// The files of a package. Each returns the whole text.
std::string EmitForward(Library& library, const Package& package);
std::string EmitRecords(Library& library, const Package& package);
std::string EmitTables(Library& library, const Package& package);
std::string EmitClientHeader(Library& library, const Package& package);
std::string EmitClientSource(Library& library, const Package& package);

// "#include" lines for the packages that this one refers to.
std::string IncludeOthers(Library& library, const Package& package, const std::string& header);

}  // namespace apigen
