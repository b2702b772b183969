// Linked into every test program, and read only by the sanitizers.

// A failed assertion of the standard library prints its call stack, and a loop that fills the memory is stopped. The
// other options save time.
extern "C" const char* __asan_default_options() {
    return "handle_abort=1:hard_rss_limit_mb=3000:allocator_release_to_os_interval_ms=-1:malloc_context_size=16:"
           "quarantine_size_mb=64";
}
extern "C" const char* __ubsan_default_options() { return "print_stacktrace=1"; }

// What system libraries keep until the end of the program.
extern "C" const char* __lsan_default_suppressions() { return "leak:libdbus-1.so"; }

#ifdef __SANITIZE_ADDRESS__
// The graphics driver stays loaded. Otherwise what its globals point to would count as a leak from an unknown module.
extern "C" int dlclose(void*) noexcept { return 0; }
#endif
