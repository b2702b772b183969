// Linked into every test program, and read only by the sanitizers.

// A failed assertion of the standard library prints its call stack, and a loop that fills the memory is stopped. The
// other two options save time.
extern "C" const char* __asan_default_options() {
    return "handle_abort=1:hard_rss_limit_mb=3000:allocator_release_to_os_interval_ms=-1:malloc_context_size=16";
}
extern "C" const char* __ubsan_default_options() { return "print_stacktrace=1"; }
