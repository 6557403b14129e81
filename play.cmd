@echo off
rem Builds and starts the game on Windows. Options are passed on: play.cmd --help
setlocal
cd /d "%~dp0"
set DOTNET_CLI_TELEMETRY_OPTOUT=1
set DOTNET_NOLOGO=1
echo Building the game: a moment, please. The first time takes some minutes.
rem Machine code that is made now saves each start half a second.
dotnet publish src\Desktop -c Release -v q -p:PublishDir=bin/play/ --use-current-runtime --no-self-contained -p:PublishReadyToRun=true
rem Not "if errorlevel 1": without an SDK it is a number below 0.
if not %errorlevel%==0 (
    for /f "delims=;%%" %%p in ("%cd%") do if not "%%p"=="%cd%" echo The build may take "%%" and ";" for other signs: please rename the folder, without them.
    pause
    exit /b 1
)
rem The runtime may write machine code where it runs: guarding each page of it would cost a fifth of the start.
set DOTNET_EnableWriteXorExecute=0
rem Whoever gives options reads what the game tells: only then this window stays.
if "%~1"=="" (start "" src\Desktop\bin\play\tenplusone.exe) else dotnet src\Desktop\bin\play\tenplusone.dll %*
