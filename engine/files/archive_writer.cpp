/*
 * Packs files and folders into one archive through libarchive. The constructor picks format and
 * compression from the end of the path and opens the output, each added entry is written as a
 * header followed by its content, and finishing closes the archive. Results of the archive calls
 * go through one check that throws for anything but ARCHIVE_OK, so even a warning stops the
 * packing.
 */
#include "engine/files/archive_writer.h"

#include <archive.h>
#include <archive_entry.h>

#include "base/exception.h"
#include "engine/files/utf8_names.h"

namespace qs {

ArchiveWriter::ArchiveWriter(const std::string& path, std::time_t modified)
    : _path(path), _modified(modified), _archive(archive_write_new(), archive_write_free) {
  // "a.tgz" does not end with ".gz", so it stays a tar. The gzip test below leaves out the dot and
  // therefore covers it too.
  const bool isSingleFile = path.ends_with(".gz") && !path.ends_with(".tar.gz");
  Check(path.ends_with(".zip") ? archive_write_set_format_zip(_archive.get())
        : isSingleFile         ? archive_write_set_format_raw(_archive.get())
                               : archive_write_set_format_pax_restricted(_archive.get()));
  if (path.ends_with("gz")) {
    Check(archive_write_add_filter_gzip(_archive.get()));
    // Otherwise the time of writing would be part of the file.
    Check(archive_write_set_filter_option(_archive.get(), "gzip", "timestamp", nullptr));
  }
  Check(archive_write_open_filename(_archive.get(), path.c_str()));
}

ArchiveWriter::~ArchiveWriter() = default;

void ArchiveWriter::Add(const std::string& name, std::string_view content) { AddEntry(name, AE_IFREG, content); }

void ArchiveWriter::AddFolder(const std::string& name) { AddEntry(name, AE_IFDIR, {}); }

void ArchiveWriter::AddEntry(const std::string& name, unsigned kind, std::string_view content) {
  const Utf8Names borrowed;
  const std::unique_ptr<archive_entry, void (*)(archive_entry*)> entry(archive_entry_new(), archive_entry_free);
  archive_entry_set_pathname(entry.get(), name.c_str());
  archive_entry_set_filetype(entry.get(), kind);
  archive_entry_set_perm(entry.get(), kind == AE_IFDIR ? 0755 : 0644);
  archive_entry_set_mtime(entry.get(), _modified, 0);
  // The header is written before the content and carries its size, so the size must be set first.
  archive_entry_set_size(entry.get(), static_cast<la_int64_t>(content.size()));
  Check(archive_write_header(_archive.get(), entry.get()));
  // On success this returns a byte count, which Check would take for a failure; hence only
  // negative results are passed on.
  if (archive_write_data(_archive.get(), content.data(), content.size()) < 0) Check(ARCHIVE_FATAL);
}

void ArchiveWriter::Finish() { Check(archive_write_close(_archive.get())); }

void ArchiveWriter::Check(int result) const {
  if (result == ARCHIVE_OK) return;
  const char* reason = archive_error_string(_archive.get());
  throw IoException("Cannot pack " + _path + ": " + (reason ? reason : "it could not be written"));
}

}  // namespace qs
