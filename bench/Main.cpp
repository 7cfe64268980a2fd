// The game starts once in a process, so each family of measurements that needs a fresh one gets a process of its own.
// --benchmark_filter=FAMILY/ runs a single family.

#include <benchmark/benchmark.h>

#include <sys/wait.h>
#include <unistd.h>

int main(int count, char** words)
{
    benchmark::Initialize(&count, words);
    if (benchmark::ReportUnrecognizedArguments(count, words))
        return 2;
    if (!benchmark::GetBenchmarkFilter().empty())
        return benchmark::RunSpecifiedBenchmarks() == 0;
    for (const char* const family : {"-^(playing|drawing|pages)/", "^playing/", "^drawing/", "^pages/"})
    {
        if (fork() == 0)
            return benchmark::RunSpecifiedBenchmarks(family) == 0;
        if (int status = 0; wait(&status) < 0 || status != 0)
            return 1;
    }
}
